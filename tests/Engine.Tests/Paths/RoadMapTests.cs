using System.Numerics;
using Engine.Paths;
using Engine.Physics;
using Engine.Templates;

namespace Engine.Tests.Paths;

public sealed class RoadMapTests : IDisposable
{
    /// <summary>A house with a ladder beside an island that nothing leads to.</summary>
    const string Island = """
        =========v....===
        ....H............
        ....H............
        #==============D#
        """;

    readonly HeadlessHost host = new();
    readonly List<Vector2> path = [];

    public void Dispose() => host.Dispose();

    [Theory]
    [InlineData(0, 0, null)]                                                            // a wall's foot
    [InlineData(1, 0, Directions.Right)]                                                // the road ends at the wall
    [InlineData(2, 0, Directions.Left | Directions.Right)]
    [InlineData(4, 0, Directions.Left | Directions.Right | Directions.Up)]              // a ladder's foot
    [InlineData(4, 1, Directions.Up | Directions.Down)]
    [InlineData(4, 3, Directions.Left | Directions.Right | Directions.Up | Directions.Down)]
    [InlineData(4, 4, null)]
    [InlineData(9, 3, Directions.Left | Directions.Right)]                              // one may step off here
    [InlineData(10, 3, null)]
    [InlineData(14, 3, Directions.Right)]                                               // but not here
    [InlineData(15, 0, Directions.Left)]
    [InlineData(-1, 99, null)]
    public void Every_cell_knows_its_ways(int x, int y, Directions? expected) => Assert.Equal(expected, Build(Island).TileAt(new(x, y)));

    [Fact]
    public void Cells_and_places_agree_and_floors_have_colliders_where_the_road_is()
    {
        RoadMap map = Build(Island);
        map.Owner.LocalPosition = new(-3, 7);
        Assert.Equal(new Cell(4, 3), map.CellAt(map.CenterOf(new(4, 3))));
        Assert.Equal(new Cell(-1, 0), map.CellAt(new(-3.01f, 7.01f)));

        List<Collider> found = [];
        for (int x = 0; x < 17; x++)
        {
            for (int y = 0; y < 4; y++)
            {
                bool isFloor = map.TileAt(new(x, y)) is { } tile && tile != (Directions.Up | Directions.Down) || x is 0 or 16 && y == 0;
                bool isHole = isFloor && y == 3 && x is 3 or 4 or 5;
                Space.Overlap(map.CenterOf(new(x, y)), found);
                Assert.Equal(isFloor ? isHole ? "GroundHole" : "Ground" : "", string.Join(" ", found.Select(floor => Layers.NameOf(floor.Owner.Layer))));
            }
        }
    }

    [Fact]
    public void Floors_answer_before_the_first_start_hook_of_their_scene()
    {
        Layers.Define("Ground", "GroundHole");
        TemplateClasses.Add(typeof(Prober).Assembly);
        NoTemplates source = new();
        Scenes.Load(TemplateReader.ReadScene($"""
            <Scene><Object position="2.5 2"><Prober/></Object><Object><RoadMap floorLayer="Ground" holeLayer="GroundHole">{Island}</RoadMap></Object></Scene>
            """, "map.scene", source), SceneMode.Additive);
        host.Frame();
        Assert.Empty(source.Problems);
        Assert.Equal(1, Prober.Floor);
    }

    [Theory]
    [InlineData("along a floor, to the very point", 1.2f, 1, 3.7f, 1, "1.2,1 2.5,1 3.7,1")]
    [InlineData("up a ladder", 3.5f, 1, 5.5f, 4, "3.5,1 4.5,1 4.5,2 4.5,3 4.5,4 5.5,4")]
    [InlineData("and down", 5.5f, 4, 3.5f, 1, "5.5,4 4.5,4 4.5,3 4.5,2 4.5,1 3.5,1")]
    [InlineData("within a cell", 2.2f, 1, 2.8f, 1, "2.2,1 2.8,1")]
    [InlineData("from over the floor to beside the road", 2.5f, 1.9f, 11.8f, 3.7f, "2.5,1 3.5,1 4.5,1 4.5,2 4.5,3 4.5,4 5.5,4 6.5,4 7.5,4 8.5,4 9.5,4")]
    [InlineData("never down a drop", 7.5f, 4, 7.5f, 1, "7.5,4 6.5,4 5.5,4 4.5,4 4.5,3 4.5,2 4.5,1 5.5,1 6.5,1 7.5,1")]
    [InlineData("to an island", 7.5f, 4, 15.5f, 4, "")]
    public void Paths(string rule, float fromX, float fromY, float toX, float toY, string expected)
    {
        Vector2 corner = new(-3, 7);
        RoadMap map = Build(Island);
        map.Owner.LocalPosition = corner;
        path.Add(default);
        map.FindPath(corner + House.Cell * new Vector2(fromX, fromY), corner + House.Cell * new Vector2(toX, toY), path);
        string found = string.Join(" ",
            path.Select(point => FormattableString.Invariant($"{(point.X - corner.X) / House.Cell:0.##},{(point.Y - corner.Y) / House.Cell:0.##}")));
        Assert.True(expected == found, $"{rule}: {found}");
    }

    [Theory]
    [InlineData("=====\nH...H\n==D==", true)]
    [InlineData("=====\nH....\n==D==", false)]
    public void Ways_lead_past_a_barred_place_where_they_can(string drawing, bool hasOther)
    {
        RoadMap map = Build(drawing);
        Assert.Equal([false, hasOther, false], new[] { false, true, false }.Select(isBarred =>
        {
            map.Bar(House.Cell * new Vector2(2.5f, 1), isBarred);
            map.FindPath(House.Cell * new Vector2(0.5f, 1), House.Cell * new Vector2(4.5f, 1), path);
            Assert.NotEmpty(path);
            return path.Exists(point => point.Y > 2 * House.Cell);
        }));
    }

    [Theory]
    [InlineData("==X=", "row 1, column 3 of the road map: 'X' is none of = D v H # .")]
    [InlineData("\n  ====\n  .H..\n  ....\n", "row 2, column 2 of the road map: the ladder ends in nothing")]
    [InlineData("==v=", "row 1, column 3 of the road map: there is no opening beside the edge")]
    [InlineData("==v.\n==##", "row 1, column 3 of the road map: there is no floor below the opening")]
    [InlineData("", "the road map is empty")]
    public void A_wrong_drawing_is_reported(string drawing, string expected)
    {
        Layers.Define("Ground", "GroundHole");
        NoTemplates source = new();
        TemplateReader.ReadTemplate($"""<Object><RoadMap floorLayer="Ground" holeLayer="GroundHole">{drawing}</RoadMap></Object>""", "map.scene", source);
        Assert.Equal("map.scene(1): " + expected, Assert.Single(source.Problems));
    }

    /// <summary>Looks for the floor below when it starts.</summary>
    [StartOrder(-9)]
    public sealed class Prober : Component
    {
        public static float Floor { get; private set; }

        protected override void OnStarted() => Floor = Space.Cast(Owner.Position, -Vector2.UnitY, 100, out RayHit hit) ? hit.Point.Y : 0;
    }

    static RoadMap Build(string drawing) => House.Build(drawing).Get<RoadMap>()!;
}
