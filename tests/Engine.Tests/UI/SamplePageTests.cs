/*
 * Draws one page with the controls and lists of the user interface and saves two pictures of it,
 * one fresh and one after a hand has used it. The test itself only demands that the template reads
 * without problems and that no error is logged; the looks are for the eye. Fill gives the three
 * lists their cells before the first picture.
 */
using System.Runtime.CompilerServices;
using Engine.Desktop;
using Engine.Drawing;
using Engine.UI;
using Engine.UI.Lists;

namespace Engine.Tests.UI;

/// <summary>Colours the corners of a graphic: yellow on the left, clear red on the right.</summary>
public sealed class TwoColors : Component, IMeshEffect
{
    public void Change(Span<Vertex> corners)
    {
        // Taking the corners by ref writes into the caller's span. Premultiplied scales the colour
        // by its alpha, so the right side ends as 0.3, 0.06, 0.06, 0.3.
        foreach (ref Vertex corner in corners)
            corner.Color = new Color(1, corner.Position.X < 0 ? 0.8f : 0.2f, 0.2f, corner.Position.X < 0 ? 1 : 0.3f).Premultiplied;
    }
}

/// <summary>One page with everything that the user interface can show. Look at the pictures that it saves beside the tests.</summary>
public sealed class SamplePageTests
{
    [Fact]
    public void Every_kind_shows()
    {
        string folder = Path.Combine(AppContext.BaseDirectory, "pictures");
        using PictureHost host = new(Path.Combine(folder, "data"), "");
        AssetsFolder assets = new();
        using TestScreen screen = new(File.ReadAllText(Path.Combine(Here(), "SamplePage.prefab")), host, assets);
        Fill(screen, assets);
        screen.Frame();
        host.SavePicture(Path.Combine(folder, "sample-page.png"));

        screen.Tap("toggle");
        screen.Tap("input");
        Input.Device.Type("Ada Lovelace of the Long Name");
        screen.Drag(screen.At("handle"), new(120, 0));
        screen.Drag(screen.At("loop"), new(-300, 0));
        screen.Drag(screen.At("grid"), new(0, 150));
        screen.Drag(screen.At("list"), new(0, 150));
        screen.Drag(screen.At("scroll"), new(-200, 100));
        host.Run(0.5);
        screen.Tap("input");
        Input.Device.KeyDown(Input.Key.End);
        // Shift gets no key up, so the four steps to the left that follow select the last four
        // characters.
        Input.Device.KeyDown(Input.Key.Shift);
        for (int i = 0; i < 4; i++) Input.Device.KeyDown(Input.Key.Left);
        screen.Frame();
        host.SavePicture(Path.Combine(folder, "sample-page-used.png"));
        Assert.Equal(0, Log.Errors);
    }

    static void Fill(TestScreen screen, AssetsFolder assets)
    {
        LoopList loop = screen.Get<LoopList>("loop");
        // A cell comes back for another index, so its sprite is set on each fill. Icons repeat
        // after eight: index 9 shows 101.
        loop.Fill = (cell, index) => cell.Find("icon")!.Get<Image>()!.Sprite =
            (Sprite?)assets.FindAsset($"Assets/Bundles/Texture/Icon/BattleLearn/{100 + index % 8}.png", typeof(Sprite));
        loop.TotalCount = 30;
        loop.Refill();
        GridView grid = screen.Get<GridView>("grid");
        grid.Init(100, (index, _, _) =>
        {
            ListCell cell = grid.NewCell();
            cell.Owner.FindBelow("number")!.Get<Engine.UI.Text>()!.Content = $"{index + 1}";
            return cell;
        });
        ListView list = screen.Get<ListView>("list");
        list.Init(40, index =>
        {
            ListCell cell = list.NewCell(index % 4 == 0 ? "headline" : "row");
            // Every fourth cell is a headline: index 8 gives "Part 3", index 9 "Row 9".
            cell.Owner.Find("words")!.Get<Engine.UI.Text>()!.Content = index % 4 == 0 ? $"Part {index / 4 + 1}" : $"Row {index}";
            return cell;
        });
    }

    /// <summary>
    /// The compiler puts in the path of this source file, so call it without an argument. The
    /// template is read from beside the source, not from the output folder.
    /// </summary>
    static string Here([CallerFilePath] string file = "") => Path.GetDirectoryName(file)!;
}
