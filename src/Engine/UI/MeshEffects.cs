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
        list.Add(Mesh, graphic.Owner.ToWorld, alpha);
    }
}
