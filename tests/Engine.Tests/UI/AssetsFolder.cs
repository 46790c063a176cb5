/*
 * Answers asset lookups with sprites drawn from the project's SVG files: FindAsset looks in its
 * dictionary first, otherwise draws the file found below Root and keeps the sprite for the next
 * call.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using ContentBuilder;
using ContentBuilder.Pictures;
using Engine.Drawing;

namespace Engine.Tests.UI;

/// <summary>Gives templates the pictures of the project, straight from their files.</summary>
sealed class AssetsFolder : NoTemplates
{
    readonly Dictionary<string, Sprite> sprites = [];

    /// <summary>
    /// The compiler fills in the path of this source file; four steps up remove its name, UI,
    /// Engine.Tests and tests.
    /// </summary>
    static string Root([CallerFilePath] string file = "") => Path.GetFullPath(Path.Combine(file, "../../../.."));

    public override EngineObject? FindAsset(string path, Type type)
    {
        if (sprites.TryGetValue(path, out Sprite? sprite)) return sprite;
        string file = Path.ChangeExtension(Path.Combine(Root(), path), "svg");
        if (type != typeof(Sprite) || !File.Exists(file)) return null;
        PictureFile picture = PictureFile.Read(path, file, new Problems())!;
        Raster raster = Raster.Draw(picture, new(Path.Combine(AppContext.BaseDirectory, "cache")));
        // Size is in units, not pixels: 200 pixels at a detail of 2 make 100.
        return sprites[path] = new()
        {
            Texture = new(raster.Width, raster.Height, raster.Pixels.ToArray()),
            UV = new(0, 0, 1, 1),
            Size = new Vector2(raster.Width, raster.Height) / picture.Detail,
            Border = picture.Border,
        };
    }
}
