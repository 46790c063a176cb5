using System.Numerics;

namespace Engine.Drawing;

/// <summary>
/// Everything that a frame shows, as textured quads in drawing order. Texture and material travel in the corners, so that a
/// draw call ends only where more textures come together than a graphics card takes at once, or where the clip rectangle
/// changes. The arrays are kept from frame to frame.
/// </summary>
/// <param name="texturesAtOnce">The number of textures that can share one command.</param>
public sealed class DrawList(int texturesAtOnce = 8)
{
    /// <summary>The units that may lack at each edge of what counts as covering the screen.</summary>
    const float Nearly = 0.02f;

    /// <summary>The bits of a corner's look that hold the texture's place in the command.</summary>
    const uint TextureBits = 0xFF;

    Vertex[] vertices = new Vertex[4096];
    DrawCommand[] commands = new DrawCommand[64];
    Texture[] textures = new Texture[64];
    DrawPass[] passes = new DrawPass[4];
    int vertexCount, commandCount, textureCount, passCount;

    // The command that new quads join.
    int firstQuad, firstTexture;
    Vector4 commandClip;
    Texture? lastTexture;
    uint lastSlot;
    bool hasMaterials;

    // Corners that a caller fills in: their look follows once they are done.
    int openFrom;
    uint openLook;

    Vector4 clip = Area.Everything, screen = Area.Everything, view = Area.Everything, visible = Area.Everything;
    uint material;

    /// <summary>Four corners for each quad: lower left, upper left, upper right, lower right.</summary>
    public ReadOnlySpan<Vertex> Vertices => vertices.AsSpan(0, vertexCount);
    public ReadOnlySpan<DrawPass> Passes => passes.AsSpan(0, passCount);
    public ReadOnlySpan<DrawCommand> Commands => commands.AsSpan(0, commandCount);

    internal Vertex[] VertexArray => vertices;

    /// <summary>Holds for what is added from now on; null for the plain look.</summary>
    public Material? Material { set => material = value?.Look ?? 0; }

    /// <summary>Left, bottom, right, top in the world; holds for what is added from now on.</summary>
    public Vector4 Clip
    {
        get => clip;
        set
        {
            if (clip == value) return;
            clip = value;
            visible = Area.Both(clip, view);
        }
    }

    public ReadOnlySpan<Texture> TexturesOf(DrawCommand command) => textures.AsSpan(command.FirstTexture, command.TextureCount);

    /// <summary>Where the pixels of the screen lie. The camera says so before it adds anything; text needs it to be crisp.</summary>
    public PixelGrid Pixels { get; set; } = new(Vector2.Zero, Sprite.PixelsPerUnit);

    public void Clear()
    {
        Array.Clear(textures, 0, textureCount);
        vertexCount = commandCount = textureCount = passCount = 0;
        firstQuad = firstTexture = openFrom = 0;
        lastTexture = null;
        material = 0;
        screen = view = clip = visible = Area.Everything;
    }

    /// <summary>Opens a pass that shows this part of the world.</summary>
    public void Begin(Texture? target, in Matrix3x2 toView, Vector4 view) => Begin(target, toView, view, view);

    /// <summary>Opens the pass of a camera.</summary>
    /// <param name="target">Where it draws; null for the window.</param>
    /// <param name="toView">From the world to the screen, which runs from -1 to 1.</param>
    /// <param name="screen">The part of the world that the screen shows.</param>
    /// <param name="view">The part that the whole window shows.</param>
    public void Begin(Texture? target, in Matrix3x2 toView, Vector4 screen, Vector4 view)
    {
        if (passCount == passes.Length) Array.Resize(ref passes, passCount * 2);
        passes[passCount] = new(target, !HasPassFor(target), toView, commandCount, 0);
        this.screen = screen;
        this.view = visible = view;
        clip = Area.Everything;
    }

    /// <summary>Closes the pass.</summary>
    public void End()
    {
        CloseCommand();
        passes[passCount] = passes[passCount] with { CommandCount = commandCount - passes[passCount].FirstCommand };
        passCount++;
    }

    /// <summary>Fills the whole window, also beside the screen.</summary>
    public void Flood(uint color)
    {
        Vector4 kept = clip;
        Clip = Area.Everything;
        this.Stretch(Sprite.White, Matrix3x2.Identity, new(view.X, view.Y), new(view.Z, view.W), color);
        Clip = kept;
    }

    /// <summary>Whether a rectangle of an object's own space covers all of the screen.</summary>
    public bool IsWholeScreen(in Matrix3x2 toWorld, Vector2 min, Vector2 max)
    {
        Vector4 shown = Area.Both(Area.Around(min, max, toWorld), clip), edge = screen + new Vector4(Nearly, Nearly, -Nearly, -Nearly);
        return shown.X <= edge.X && shown.Y <= edge.Y && shown.Z >= edge.Z && shown.W >= edge.W;
    }

    /// <summary>A rectangle of an object's own space with a part of a texture (left, top, right, bottom) on it.</summary>
    public void Quad(Texture texture, in Matrix3x2 toWorld, Vector2 min, Vector2 max, Vector4 uv, uint color)
    {
        // Each side is counted by itself, so that quads with a common edge have the very same corners there.
        Vector2 right = new(toWorld.M11, toWorld.M12), up = new(toWorld.M21, toWorld.M22), origin = toWorld.Translation;
        Vector2 x0 = right * min.X, x1 = right * max.X, y0 = up * min.Y + origin, y1 = up * max.Y + origin;
        Vector2 low = Vector2.Min(x0, x1) + Vector2.Min(y0, y1), high = Vector2.Max(x0, x1) + Vector2.Max(y0, y1);
        if (low.X > visible.Z || low.Y > visible.W || high.X < visible.X || high.Y < visible.Y) return;

        uint look = Join(texture, 1);
        Span<Vertex> corners = vertices.AsSpan(vertexCount, 4);
        corners[0] = new(x0 + y0, new(uv.X, uv.W), color) { Look = look };
        corners[1] = new(x0 + y1, new(uv.X, uv.Y), color) { Look = look };
        corners[2] = new(x1 + y1, new(uv.Z, uv.Y), color) { Look = look };
        corners[3] = new(x1 + y0, new(uv.Z, uv.W), color) { Look = look };
        vertexCount += 4;
        openFrom = vertexCount;
    }

    /// <summary>Room for quads of the caller's own making. A triangle is a quad with two corners in one place.</summary>
    public Span<Vertex> Quads(Texture texture, int count)
    {
        openLook = Join(texture, count);
        openFrom = vertexCount;
        vertexCount += count * 4;
        return vertices.AsSpan(openFrom, count * 4);
    }

    /// <summary>Adds all that another list shows, moved and faded.</summary>
    internal void Add(DrawList other, in Matrix3x2 move, float alpha)
    {
        (Vector4 keptClip, uint keptMaterial) = (clip, material);
        foreach (DrawCommand command in other.Commands)
        {
            Clip = Area.Both(keptClip, command.Clip);
            for (int quad = command.FirstQuad; quad < command.FirstQuad + command.QuadCount; quad++)
            {
                ReadOnlySpan<Vertex> from = other.vertices.AsSpan(quad * 4, 4);
                material = keptMaterial | from[0].Look & ~TextureBits;
                Span<Vertex> to = Quads(other.TexturesOf(command)[(int)(from[0].Look & TextureBits)], 1);
                for (int i = 0; i < 4; i++) to[i] = new(Vector2.Transform(from[i].Position, move), from[i].UV, Fade(from[i].Color, alpha));
            }
        }
        Clip = keptClip;
        material = keptMaterial;
    }

    static uint Fade(uint color, float alpha)
    {
        uint part = (uint)(Math.Clamp(alpha, 0, 1) * 256);
        return (color & 0xFF00FF) * part >> 8 & 0xFF00FF | (color >> 8 & 0xFF00FF) * part & 0xFF00FF00;
    }

    bool HasPassFor(Texture? target)
    {
        foreach (ref readonly DrawPass pass in Passes)
            if (pass.Target == target) return true;
        return false;
    }

    /// <summary>Finds room in the arrays and the texture's place in the command; gives the look of the new corners.</summary>
    uint Join(Texture texture, int quads)
    {
        FinishCorners();
        if (vertexCount + quads * 4 > vertices.Length) Array.Resize(ref vertices, Math.Max(vertices.Length * 2, vertexCount + quads * 4));
        if (clip != commandClip)
        {
            CloseCommand();
            commandClip = clip;
        }
        if (texture != lastTexture) FindSlot(texture);
        hasMaterials |= material != 0;
        return lastSlot | material;
    }

    void FindSlot(Texture texture)
    {
        lastTexture = texture;
        int slot = textures.AsSpan(firstTexture, textureCount - firstTexture).IndexOf(texture);
        if (slot < 0)
        {
            if (textureCount - firstTexture == texturesAtOnce) CloseCommand();
            if (textureCount == textures.Length) Array.Resize(ref textures, textureCount * 2);
            slot = textureCount - firstTexture;
            textures[textureCount++] = texture;
            lastTexture = texture;
        }
        lastSlot = (uint)slot;
    }

    void CloseCommand()
    {
        FinishCorners();
        int end = vertexCount / 4;
        if (end > firstQuad)
        {
            if (commandCount == commands.Length) Array.Resize(ref commands, commandCount * 2);
            commands[commandCount++] = new(firstQuad, end - firstQuad, firstTexture, textureCount - firstTexture, commandClip, hasMaterials);
        }
        firstQuad = end;
        firstTexture = textureCount;
        lastTexture = null;
        hasMaterials = false;
    }

    void FinishCorners()
    {
        for (int i = openFrom; i < vertexCount; i++) vertices[i].Look = openLook;
        openFrom = vertexCount;
    }
}
