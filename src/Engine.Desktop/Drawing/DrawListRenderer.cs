using System.Numerics;
using Engine.Drawing;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;
using Texture = Engine.Drawing.Texture;
using Vector2 = System.Numerics.Vector2;
using Vector4 = System.Numerics.Vector4;

namespace Engine.Desktop.Drawing;

/// <summary>Shows a draw list: all corners go to the graphics card at once, then each command is one draw call.</summary>
public sealed class DrawListRenderer : IDisposable
{
    /// <summary>Pictures seen from afar use their half and quarter size copies; a little sharper than the card would choose.</summary>
    readonly SamplerState sampler = Sampler(2), halfSampler = Sampler(1);

    readonly RasterizerState clipped = new() { CullMode = CullMode.None, ScissorTestEnable = true };

    static readonly VertexDeclaration Corners = new(24,
        new(0, VertexElementFormat.Vector2, VertexElementUsage.Position, 0),
        new(8, VertexElementFormat.Vector2, VertexElementUsage.TextureCoordinate, 0),
        new(16, VertexElementFormat.Color, VertexElementUsage.Color, 0),
        new(20, VertexElementFormat.Color, VertexElementUsage.Color, 1));

    readonly GraphicsDevice device;
    readonly Queue<Texture> arrived = new();
    readonly QuadShader plain, withMaterials;
    DynamicVertexBuffer? corners;
    IndexBuffer? triangles;

    /// <summary>How many pages had been unpacked again when memory was cleaned up last.</summary>
    int cleanedUp;

    /// <param name="device">Where it draws.</param>
    /// <param name="texturesAtOnce">How many textures a command may have; what suits the device when nothing is said.</param>
    public DrawListRenderer(GraphicsDevice device, int texturesAtOnce = 0)
    {
        this.device = device;
        // A processor that stands in for a graphics card would read all of a command's textures for each pixel.
        if (texturesAtOnce == 0) texturesAtOnce = device.Adapter.Description.Contains("llvmpipe") ? 1 : 8;
        TexturesAtOnce = texturesAtOnce;
        plain = new(device, TexturesAtOnce, false);
        withMaterials = new(device, TexturesAtOnce, true);
        Texture.WillBeDrawn = true;
    }

    /// <summary>The draw list's commands may have so many textures.</summary>
    public int TexturesAtOnce { get; }

    /// <summary>Draw calls of the last frame.</summary>
    public int DrawCalls { get; private set; }

    /// <param name="list">What to show.</param>
    /// <param name="screen">The part of the window, or of the picture, that is the game's screen.</param>
    /// <param name="picture">What stands for the window when there is none.</param>
    public void Draw(DrawList list, Rectangle screen, RenderTarget2D? picture = null)
    {
        DrawCalls = 0;
        bool isChanging = false;
        Upload(list);
        device.SetRenderTarget(picture);
        device.Clear(Microsoft.Xna.Framework.Color.Black);
        device.BlendState = BlendState.AlphaBlend;
        device.DepthStencilState = DepthStencilState.None;
        device.RasterizerState = clipped;
        foreach (ref readonly DrawPass pass in list.Passes)
        {
            Rectangle area = Open(pass, picture);
            Matrix3x2 toView = pass.Target == null ? pass.ToView * FromScreen(screen, area) : pass.ToView;
            QuadShader? shader = null;
            foreach (ref readonly DrawCommand command in list.Commands.Slice(pass.FirstCommand, pass.CommandCount))
            {
                QuadShader needed = command.HasMaterials ? withMaterials : plain;
                if (shader != needed) (shader = needed).Apply(toView);
                device.ScissorRectangle = Pixels(command.Clip, toView, area);
                ReadOnlySpan<Texture> textures = list.TexturesOf(command);
                for (int i = 0; i < textures.Length; i++)
                {
                    TextureCopy copy = TextureCopy.Of(textures[i], device);
                    device.Textures[i] = copy.Texture;
                    device.SamplerStates[i] = copy.IsHalf ? halfSampler : sampler;
                    isChanging |= !copy.Suits(textures[i]);
                }
                device.DrawIndexedPrimitives(PrimitiveType.TriangleList, 0, command.FirstQuad * 6, command.QuadCount * 2);
                DrawCalls++;
            }
        }
        device.SetRenderTarget(null);
        if (!isChanging) CleanUp();
    }

    /// <summary>From now on <see cref="UploadNext"/> knows the pages that come out of packages.</summary>
    public void UploadAhead() => Texture.Arrived = arrived.Enqueue;

    /// <summary>Brings one new page to the graphics card, so that no picture has to wait for many at once.</summary>
    public void UploadNext()
    {
        // What has been drawn since it arrived is there. Asking whether it is unpacked would unpack it again, for nobody.
        while (arrived.TryPeek(out Texture? drawn) && drawn.OnCard != null) arrived.Dequeue();
        if (arrived.TryPeek(out Texture? page) && page.IsUnpacked) TextureCopy.Of(arrived.Dequeue(), device);
    }

    public void Dispose()
    {
        Texture.Arrived = null;
        Texture.WillBeDrawn = false;
        plain.Dispose();
        withMaterials.Dispose();
        corners?.Dispose();
        triangles?.Dispose();
    }

    /// <summary>
    /// A page leaves 20 MB behind when it follows the window's size, and a game that allocates next to nothing would never have them
    /// collected. That takes a moment, so a page or two may stay.
    /// </summary>
    void CleanUp()
    {
        if (TextureCopy.UnpackedAgain - cleanedUp <= 2) return;
        cleanedUp = TextureCopy.UnpackedAgain;
        App.CleanUp();
    }

    static SamplerState Sampler(int smallestCopy) => new()
    {
        Filter = TextureFilter.Linear,
        AddressU = TextureAddressMode.Clamp,
        AddressV = TextureAddressMode.Clamp,
        MaxMipLevel = smallestCopy,
        MipMapLevelOfDetailBias = -0.5f,
    };

    void Upload(DrawList list)
    {
        int count = list.Vertices.Length;
        if (count == 0) return;
        if (corners == null || corners.VertexCount < count)
        {
            corners?.Dispose();
            triangles?.Dispose();
            int room = list.VertexArray.Length;
            corners = new(device, Corners, room, BufferUsage.WriteOnly);
            triangles = new(device, IndexElementSize.ThirtyTwoBits, room / 4 * 6, BufferUsage.WriteOnly);
            int[] order = new int[room / 4 * 6];
            for (int i = 0; i < room / 4; i++)
            {
                int first = i * 4;
                ((ReadOnlySpan<int>)[first, first + 1, first + 2, first, first + 2, first + 3]).CopyTo(order.AsSpan(i * 6));
            }
            triangles.SetData(order);
        }
        corners.SetData(list.VertexArray, 0, count, SetDataOptions.Discard);
        device.SetVertexBuffer(corners);
        device.Indices = triangles;
    }

    /// <summary>Turns the device to the pass's target and gives the area there, in pixels.</summary>
    Rectangle Open(in DrawPass pass, RenderTarget2D? picture)
    {
        Rectangle area = pass.Target == null ? picture?.Bounds ?? device.PresentationParameters.Bounds : new(0, 0, pass.Target.Width, pass.Target.Height);
        device.SetRenderTarget(pass.Target == null ? picture : (RenderTarget2D)TextureCopy.Of(pass.Target, device).Texture);
        device.Viewport = new(area);
        if (pass.Target != null && pass.IsFirst) device.Clear(Microsoft.Xna.Framework.Color.Transparent);
        return area;
    }

    /// <summary>From the screen, which runs from -1 to 1, to the window around it, which does so too.</summary>
    static Matrix3x2 FromScreen(Rectangle screen, Rectangle window)
    {
        Vector2 size = new(window.Width, window.Height), middle = new(screen.X * 2 + screen.Width - size.X, size.Y - screen.Y * 2 - screen.Height);
        return Matrix3x2.CreateScale(new Vector2(screen.Width, screen.Height) / size) * Matrix3x2.CreateTranslation(middle / size);
    }

    /// <summary>The pixels of a clip rectangle of the world.</summary>
    static Rectangle Pixels(Vector4 clip, in Matrix3x2 toView, Rectangle area)
    {
        if (clip == Area.Everything) return area;
        // Some of its sides may lie farther away than numbers can be added up.
        if (!Matrix3x2.Invert(toView, out Matrix3x2 toWorld)) return default;
        clip = Area.Both(clip, Area.Around(-Vector2.One, Vector2.One, toWorld));
        if (clip.X >= clip.Z || clip.Y >= clip.W) return default;
        Vector4 view = Area.Both(Area.Around(new(clip.X, clip.Y), new(clip.Z, clip.W), toView), new(-1, -1, 1, 1));
        Vector2 scale = new Vector2(area.Width, area.Height) / 2;
        int left = (int)MathF.Round((view.X + 1) * scale.X), top = (int)MathF.Round((1 - view.W) * scale.Y);
        int right = (int)MathF.Round((view.Z + 1) * scale.X), bottom = (int)MathF.Round((1 - view.Y) * scale.Y);
        return new(area.X + left, area.Y + top, Math.Max(0, right - left), Math.Max(0, bottom - top));
    }
}
