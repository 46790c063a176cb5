/*
 * Checks scrolling views and the lists that reuse their cells: following a finger, gliding, the
 * wheel, stopping at the ends, and which cells exist for which place. Each test gets a fresh
 * screen with one page in a view; tests of other views add a template that lies on top of it.
 * Positions are read from the anchored position of the content, or from the cells that a list
 * shows. The expected numbers follow from the sizes in the templates, so a changed size needs new
 * numbers.
 */
using System.Numerics;
using Engine.Input;
using Engine.UI.Controls;
using Engine.UI.Lists;

namespace Engine.Tests.UI;

public sealed class ScrollTests : IDisposable
{
    /// <summary>
    /// The content is 2000 high in a view of 500, so it scrolls from 0 to 1500. Its pivot is at the
    /// top, hence a positive place means scrolled down. The button starts exactly in the middle of
    /// the view.
    /// </summary>
    const string Page = """
        <Object name="view" rect="center 0 0 400 500"><Mask/><ScrollView/>
          <Object name="content" rect="wide-top 0 2000" pivot="0.5 1">
            <Object name="button" rect="top 0 -250 300 100"><TouchListener/><HitArea/></Object>
            <Object name="strip" rect="top 0 -400 400 100"><ScrollView horizontal="true" vertical="false"/>
              <Object name="cards" rect="tall-left 0 1000" pivot="0 0.5"/>
            </Object>
          </Object>
        </Object>
        """;

    readonly TestScreen screen = new(Page);

    float Top => screen["content"].Rect!.AnchoredPosition.Y;
    float Left => screen["cards"].Rect!.AnchoredPosition.X;

    public ScrollTests() => TouchListener.Heard.Clear();

    public void Dispose() => screen.Dispose();

    [Fact]
    public void Content_follows_the_finger_glides_on_and_rests()
    {
        screen.Drag(screen.At("button"), new(0, -200));
        // Pulled past its start, the content gives way by only a part of the finger's 200, then
        // springs back to 0.
        Assert.InRange(Top, -100, -50);
        screen.Host.Run(1);
        Assert.Equal(0, Top, 0.01f);

        screen.Down(new Vector2(540, 900));
        screen.Move(new(540, 920));
        screen.Move(new(540, 1020));
        // The first 20 only start the drag; the content follows from there, so 1020 - 920 = 100.
        Assert.Equal(100, Top, 0.01f);
        for (int i = 1; i <= 5; i++) screen.Move(new(540, 1020 + i * 20));
        screen.Up(new(540, 1120));
        Assert.Equal(200, Top, 100f);
        float released = Top;
        screen.Host.Run(0.5);
        Assert.InRange(Top, released + 150, released + 700);
        screen.Host.Run(5);
        float rest = Top;
        screen.Host.Run(1);
        // Compared without tolerance: a glide has to end fully, not creep on.
        Assert.Equal(rest, Top);
        Assert.DoesNotContain("button click", TouchListener.Heard);
    }

    [Fact]
    public void A_touch_stops_gliding_content_without_a_click()
    {
        ScrollView view = screen.Get<ScrollView>("view");
        view.Velocity = new(0, 900);
        screen.Frame(3);
        // The finger lands on content in motion, so this tap only stops it. The same tap on
        // resting content clicks.
        screen.Tap("button");
        float stopped = Top;
        screen.Frame(10);
        Assert.Equal(stopped, Top);
        Assert.DoesNotContain("button click", TouchListener.Heard);
        screen.Tap("button");
        Assert.Contains("button click", TouchListener.Heard);
    }

    [Fact]
    public void A_strip_inside_a_page_takes_only_what_goes_its_way()
    {
        Vector2 strip = screen.At("strip");
        // Mostly sideways, so the strip takes it and the page may not move at all. The second drag
        // goes mostly upwards: the strip lets it rise to the page and keeps its own place.
        screen.Drag(strip, new(-120, 10));
        screen.Host.Run(3);
        Assert.InRange(Left, -1000, -50);
        Assert.Equal(0, Top);
        float left = Left;
        screen.Drag(strip, new(10, 120));
        screen.Host.Run(3);
        Assert.Equal(left, Left);
        Assert.InRange(Top, 50, 1000);
        float top = Top;
        Device.Turn(-1);
        screen.Host.Run(1);
        // One notch of the wheel moves the page by 160.
        Assert.Equal(top + 160, Top, 1f);
    }

    [Theory]
    [InlineData(false, true)]
    [InlineData(true, false)]
    public void A_list_can_be_pulled_by_a_button_on_a_bar_unless_the_bar_can_be_set(bool interactable, bool moves)
    {
        screen.Add("""
            <Object name="list" rect="center 0 0 400 500"><Mask/><ScrollView/>
              <Object name="rows" rect="wide-top 0 2000" pivot="0.5 1">
                <Object name="bar" rect="top 0 -250 300 40"><Slider/><Object name="chest" rect="center 0 0 100 100"><TouchListener/><HitArea/></Object></Object>
              </Object>
            </Object>
            """);
        // The chest sits on the slider, so a drag from it meets the slider first. One that can be
        // set keeps the drag; a barred one lets it rise to the list.
        screen.Get<Slider>("bar").Interactable = interactable;
        screen.Drag(screen.At("chest"), new(0, 200));
        Assert.Equal(moves, screen["rows"].Rect!.AnchoredPosition.Y > 100);
    }

    [Fact]
    public void The_wheel_stops_at_the_end_and_code_can_set_the_place()
    {
        ScrollView view = screen.Get<ScrollView>("view");
        screen.Move(screen.At("button"));
        Device.Turn(-50);
        screen.Host.Run(2);
        // 50 notches would be 8000, but the end is at 2000 - 500 = 1500. VerticalPosition runs the
        // other way, from 1 at the start to 0 at the end, so 0.8 means 0.2 * 1500 = 300. With a
        // height of 600 only 100 are left to scroll, and the content is drawn back.
        Assert.Equal(1500, Top, 0.01f);
        Assert.Equal(0, view.VerticalPosition, 0.001f);
        view.VerticalPosition = 0.8f;
        Assert.Equal(300, Top, 0.01f);
        screen["content"].Rect!.Height = 600;
        screen.Host.Run(1);
        Assert.Equal(100, Top, 0.01f);
    }

    [Fact]
    public void A_column_that_grows_can_be_scrolled_to_its_end_at_once()
    {
        screen.Add("""
            <Object name="chat" rect="center 0 0 400 500"><Mask/><ScrollView/>
              <Object name="column" rect="wide-top 0 0" pivot="0.5 1"><VerticalLayout spacing="10" childWidth="Fill"/><ContentFitter height="true"/>
                <Object name="line" rect="center 0 0 100 90"/>
              </Object>
            </Object>
            """);
        for (int i = 1; i < 20; i++) Templates.Copier.Copy(screen["line"], screen["column"]);
        // No frame has run since the copies were made, so setting the place must first bring the
        // layout up to date. 20 lines of 90 and 19 gaps of 10 make 1990.
        screen.Get<ScrollView>("chat").VerticalPosition = 0;
        Assert.Equal(1990 - 500, screen["column"].Rect!.AnchoredPosition.Y, 0.01f);
        Assert.Equal(new Vector2(400, 90), screen["line"].Rect!.Size);
    }

    [Theory]
    [InlineData("vertical=\"true\"")]
    [InlineData("vertical=\"false\" horizontal=\"true\"")]
    public void A_recycled_view_has_cells_only_for_what_is_in_sight(string direction)
    {
        screen.Add($"""
            <Object name="list" rect="center 0 0 500 500"><Mask/><LoopList {direction} spacing="10 10"/><Object name="cell" rect="center 0 0 90 90"/></Object>
            """);
        LoopList list = screen.Get<LoopList>("list");
        // Keeps each cell that was ever filled with its latest index; its count is thus the number
        // of cells made. Cells laid aside are switched off, and Shown leaves them out.
        Dictionary<SceneObject, int> shown = [];
        int fills = 0;
        list.Fill = (cell, index) =>
        {
            shown[cell] = index;
            fills++;
        };
        list.TotalCount = 1000;
        list.Refill();
        Assert.Equal([0, 1, 2, 3, 4], Shown());
        list.MoveTo(998);
        // A cell and its gap take 100, so five fill the view. Index 998 can't come to the top, as
        // the list stops at its end.
        Assert.Equal([994, 995, 996, 997, 998, 999], Shown());
        list.MoveTo(500);
        fills = 0;
        for (int i = 0; i < 30; i++)
        {
            list.Velocity = direction.Contains("horizontal") ? new(-600, 0) : new(0, 600);
            screen.Frame();
        }
        Assert.Equal([502, 503, 504, 505, 506, 507], Shown());
        // Going from 500 to 502 brings in 505, 506 and 507: three fills, and still just six cells
        // in all.
        Assert.Equal((6, 3), (shown.Count, fills));
        list.TotalCount = 3;
        screen.Host.Run(1);
        Assert.Equal([0, 1, 2], Shown());

        list.TotalCount = 100;
        list.Refill();
        screen.Drag(screen.At("list"), direction.Contains("horizontal") ? new(-300, 0) : new(0, 300));
        // The first step of 30 starts the drag and about 270 pull the list, so cell 2 is the first
        // in sight.
        Assert.Equal([2, 3, 4, 5, 6, 7], Shown());

        IEnumerable<int> Shown() => shown.Where(pair => pair.Key.IsOn).Select(pair => pair.Value).Order();
    }

    [Fact]
    public void A_list_takes_cells_of_different_kinds_and_lengths_without_a_jump()
    {
        screen.Add("""
            <Object name="list" rect="center 0 0 500 500">
              <Mask/><ListView/><Object name="small" rect="center 0 0 500 100"/>
              <Object name="large" rect="center 0 0 500 300"/>
            </Object>
            """);
        ListView list = screen.Get<ListView>("list");
        list.Init(50, index => list.NewCell(index % 2 == 0 ? "small" : "large"));
        // Small cells are 100 high and large ones 300, so cell 1 starts at 100 and cell 2 at 400.
        // Cell 3 would start at 500, the lower edge, which is also what Upper gives for a cell
        // that isn't shown.
        Assert.Equal([100, 400, 500], Enumerable.Range(1, 3).Select(index => 250 - Upper(index)));
        list.MoveTo(40);
        Assert.Equal(250, Upper(40), 0.01f);
        for (int i = 0; i < 40; i++)
        {
            float before = Upper(40);
            list.Velocity = new(0, -300);
            screen.Frame();
            // Each frame should move the cell down by about 5, even when a cell of another length
            // comes in above it.
            if (list.ShownCell(40) != null) Assert.InRange(before - Upper(40), 3, 6);
        }
        list.SetCount(10, false);
        screen.Host.Run(1);
        // The last cell is a large one, and its lower edge must rest on that of the view.
        Assert.Equal(-250, Upper(9) - 300, 0.01f);

        float Upper(int index) => list.ShownCell(index) is { } cell ? cell.Owner.Rect!.BoundsIn(list.Owner).W : -250;
    }

    [Fact]
    public void A_grid_gives_rows_and_columns_and_keeps_its_cells_on_a_refresh()
    {
        screen.Add("""
            <Object name="grid" rect="center 0 0 430 500">
              <Mask/><GridView spacing="10 10" snapSpeed="145"/><Object name="cell" rect="center 0 0 100 100"/>
            </Object>
            """);
        GridView grid = screen.Get<GridView>("grid");
        List<(int, int, int)> asked = [];
        grid.Init(41, (index, row, column) =>
        {
            asked.Add((index, row, column));
            return grid.NewCell("cell");
        });
        // Four columns fit: 4 * 100 + 3 * 10 = 430. Index 5 is therefore row 1, column 1.
        Assert.Equal((5, 1, 1), asked[5]);
        SceneObject cell = grid.ShownCell(6)!.Owner;
        grid.RefreshCells();
        Assert.Same(cell, grid.ShownCell(6)!.Owner);
        grid.Velocity = new(0, 300);
        screen.Host.Run(2);
        float top = grid.Content!.AnchoredPosition.Y;
        // A row and its gap take 110. The remainder may also lie just below 110, when rounding
        // leaves the place a hair short.
        Assert.True(top > 100 && top % 110 is < 0.01f or > 109.99f, $"{top} is not the start of a row");
        grid.MoveTo(4, new(0, -15));
        // Index 4 begins row 1, at 110, and the offset takes 15 off.
        Assert.Equal(95, grid.Content.AnchoredPosition.Y);
        grid.SetCount(0);
        Assert.Null(grid.ShownCell(0));
    }

    /// <summary>Another tab lies over it while the player uses up what it holds.</summary>
    [Fact]
    public void A_list_that_becomes_shorter_out_of_sight_shows_its_cells_when_it_comes_back()
    {
        screen.Add("""
            <Object name="grid" rect="center 0 0 430 500"><Mask/><GridView spacing="10 10"/><Object name="cell" rect="center 0 0 100 100"/></Object>
            """);
        GridView grid = screen.Get<GridView>("grid");
        grid.Init(100, (_, _, _) => grid.NewCell());
        grid.MoveTo(99);
        screen.Frame(2);
        screen["grid"].SetActive(false);
        grid.SetCount(8, false);
        screen.Frame(2);
        screen["grid"].SetActive(true);
        screen.Host.Run(1);
        // Eight cells make two rows, 210 high, which fit the view whole, so the old place far down
        // must give way to 0.
        Assert.Equal((8, 0f), (Enumerable.Range(0, 8).Count(index => grid.ShownCell(index) != null), grid.Content!.AnchoredPosition.Y));
    }

    /// <summary>A filter makes it shorter while its end is in sight.</summary>
    [Theory]
    [InlineData(5, 5), InlineData(41, 17), InlineData(90, 18), InlineData(0, 0)]
    public void A_scrolled_list_that_becomes_shorter_asks_for_no_more_than_there_is(int left, int inSight)
    {
        screen.Add("""
            <Object name="grid" rect="center 0 0 430 500"><Mask/><GridView spacing="10 10"/><Object name="cell" rect="center 0 0 100 100"/></Object>
            """);
        GridView grid = screen.Get<GridView>("grid");
        int count = 100;
        grid.Init(count, (index, _, _) =>
        {
            Assert.InRange(index, 0, count - 1);
            return grid.NewCell();
        });
        grid.MoveTo(99);
        // Has to change before SetCount, which may ask for cells at once and would be checked
        // against the old count.
        count = left;
        grid.SetCount(count, false);
        grid.RefreshCells();
        screen.Host.Run(1);
        // 41 cells make 11 rows, 1200 high. At the end the view starts at 700, inside row 6, so
        // four full rows and the single cell of row 10 show: 17. With 90 the last row holds two,
        // which makes 18.
        Assert.Equal(inSight, Enumerable.Range(0, 100).Count(index => grid.ShownCell(index) != null));
    }
}
