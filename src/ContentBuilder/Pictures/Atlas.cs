namespace ContentBuilder.Pictures;

/// <summary>A picture's place on a page.</summary>
public sealed record PlacedPicture(PictureFile File, Raster Raster, AtlasPage Page, int X, int Y);

/// <summary>Puts the pictures that are seen together on pages that they share, so that a screen needs few of them.</summary>
public static class Atlas
{
    const int PageSize = 2048;

    public static (List<AtlasPage> Pages, List<PlacedPicture> Pictures) Pack(IEnumerable<(PictureFile File, Raster Raster)> pictures)
    {
        List<AtlasPage> pages = [];
        List<PlacedPicture> placed = [];
        foreach ((PictureFile file, Raster raster) in pictures.OrderByDescending(one => one.Raster.Height).ThenBy(one => one.File.Path, StringComparer.Ordinal))
        {
            AtlasPage? page = null;
            (int X, int Y)? at = null;
            foreach (AtlasPage open in pages)
            {
                at = open.Add(raster);
                if (at == null) continue;
                page = open;
                break;
            }
            if (page == null)
            {
                // A picture larger than a page gets one of its own size.
                pages.Add(page = new(Math.Max(PageSize, raster.Width + 2 * AtlasPage.Margin), Math.Max(PageSize, raster.Height + 2 * AtlasPage.Margin)));
                at = page.Add(raster);
            }
            placed.Add(new(file, raster, page, at!.Value.X, at.Value.Y));
        }
        pages.ForEach(page => page.Crop());
        return (pages, placed);
    }
}
