/*
 * Turns one group's pictures into packed assets: textures for the shared pages and a sprite for
 * each picture that points into its page. Pack asks the cache first; only on a miss does Draw
 * raster the pictures, lay them out through Atlas and hand the result to Write as one byte array.
 * Read then unpacks that array, whether it is fresh or cached.
 */
using System.Numerics;
using Engine.Assets;
using Engine.Drawing;

namespace ContentBuilder.Pictures;

/// <summary>Puts the pictures of a group on pages. Where none of them has changed, the pages of the last build serve again.</summary>
sealed class PicturePages(string package, WorkCache cache, Problems problems)
{
    /// <summary>The version of the code that packs and stores pages.</summary>
    static readonly string Code = $"{typeof(PicturePages).Module.ModuleVersionId}{typeof(Texture).Module.ModuleVersionId}";

    /// <summary>
    /// The key holds each picture's path, SVG, border, pivot and detail, in list order, so a change
    /// to one of them, or another order, packs the group anew. When a picture fails, the call
    /// repeats with only those that could be drawn, a strictly shorter list.
    /// </summary>
    public List<PackedAsset> Pack(string group, IReadOnlyList<PictureFile> pictures)
    {
        List<PictureFile> good = [];
        byte[]? packed = cache.GetLast($"{package}.{group}.pages", $"{Code}{string.Concat(pictures)}",
            () => Draw(group, pictures, good) is { } assets ? Write(assets) : null);
        // Without their pages every screen would seem to be wrong.
        return packed != null ? Read(packed) : Pack(group, good);
    }

    /// <summary>Null when a picture can't be drawn: that has to be said at every build.</summary>
    List<PackedAsset>? Draw(string group, IReadOnlyList<PictureFile> pictures, List<PictureFile> good)
    {
        (PictureFile File, Raster? Raster)[] drawn = [.. pictures.InParallel(picture => (picture, Draw(picture)))];
        // Filled before the early return, because Pack retries with this list when the result is
        // null.
        good.AddRange(drawn.Where(static one => one.Raster != null).Select(static one => one.File));
        if (good.Count < drawn.Length) return null;
        (List<AtlasPage> pages, List<PlacedPicture> placed) = Atlas.Pack(drawn.Select(static one => (one.File, one.Raster!)));
        // A page's index in the list is its name, so the second page of group "ui" is "Pages/ui1"
        // for texture and sprites alike.
        return
        [
            .. pages.Index().InParallel(page =>
                new PackedAsset($"Pages/{group}{page.Index}", AssetKinds.Texture, Texture.Write(page.Item.Width, page.Item.Height, page.Item.Pixels))),
            .. placed.Select(picture => Place(picture, $"Pages/{group}{pages.IndexOf(picture.Page)}")),
        ];
    }

    Raster? Draw(PictureFile picture)
    {
        try { return Raster.Draw(picture, cache); }
        catch (InvalidDataException exception)
        {
            // Pictures are drawn in parallel; Problems.Add locks its list.
            problems.Add(picture.Path, 1, exception.Message);
            return null;
        }
    }

    static PackedAsset Place(PlacedPicture picture, string page)
    {
        float width = picture.Page.Width, height = picture.Page.Height;
        // The rectangle is in fractions of the cropped page, counted from its top left. The size
        // is divided by the detail: 200 pixels at detail 2 give 100.
        return new(Path.ChangeExtension(picture.File.Path, ".png"), AssetKinds.Sprite, Sprite.Write(
            page,
            new(picture.X / width, picture.Y / height, (picture.X + picture.Raster.Width) / width, (picture.Y + picture.Raster.Height) / height),
            new Vector2(picture.Raster.Width, picture.Raster.Height) / picture.File.Detail, picture.File.Pivot, picture.File.Border));
    }

    static byte[] Write(List<PackedAsset> assets)
    {
        using MemoryStream stream = new();
        using BinaryWriter writer = new(stream);
        foreach (PackedAsset asset in assets)
        {
            writer.Write(asset.Path);
            writer.Write(asset.Kind);
            writer.Write(asset.Bytes.Length);
            writer.Write(asset.Bytes);
        }
        return stream.ToArray();
    }

    /// <summary>
    /// Takes the fields in the order in which Write puts them, until the bytes run out, as no count
    /// is stored.
    /// </summary>
    static List<PackedAsset> Read(byte[] packed)
    {
        using BinaryReader reader = new(new MemoryStream(packed));
        List<PackedAsset> assets = [];
        while (reader.BaseStream.Position < packed.Length) assets.Add(new(reader.ReadString(), reader.ReadString(), reader.ReadBytes(reader.ReadInt32())));
        return assets;
    }
}
