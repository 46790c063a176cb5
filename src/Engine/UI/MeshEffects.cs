using System.Numerics;
using Engine.Drawing;

namespace Engine.UI;

/// <summary>Draws a graphic in its own space first, so that effects can change it, and then into the world.</summary>
static class MeshEffects
{
    static readonly DrawList Mesh = new();

    public static void Draw(Graphic graphic, DrawList list, float alpha)
    {
        Mesh.Clear();
        Mesh.Begin(null, Matrix3x2.Identity, Area.Everything);
        graphic.DrawShape(Mesh, Matrix3x2.Identity, 1);
        Mesh.End();
        Span<Vertex> corners = Mesh.VertexArray.AsSpan(0, Mesh.Vertices.Length);
        if (corners.IsEmpty) return;
        for (int i = 0; i < graphic.Owner.Components.Count; i++)
            if (graphic.Owner.Components[i] is { IsAtWork: true } and IMeshEffect effect) effect.Change(corners);

        ref readonly Matrix3x2 toWorld = ref graphic.Owner.ToWorld;
        foreach (DrawCommand command in Mesh.Commands)
        {
            for (int quad = command.FirstQuad; quad < command.FirstQuad + command.QuadCount; quad++)
            {
                Span<Vertex> from = corners.Slice(quad * 4, 4), to = list.Quads(Mesh.TexturesOf(command)[(int)(from[0].Look & 0xFF)], 1);
                for (int i = 0; i < 4; i++) to[i] = new(Vector2.Transform(from[i].Position, toWorld), from[i].UV, Fade(from[i].Color, alpha));
            }
        }
    }

    static uint Fade(uint color, float alpha)
    {
        uint part = (uint)(Math.Clamp(alpha, 0, 1) * 256);
        return (color & 0xFF00FF) * part >> 8 & 0xFF00FF | (color >> 8 & 0xFF00FF) * part & 0xFF00FF00;
    }
}
