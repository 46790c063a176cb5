using System.Globalization;
using System.Numerics;
using System.Xml;
using System.Xml.Linq;
using Engine.Paths;

namespace ContentBuilder.Check;

/// <summary>
/// The buildings: there is a way from where the hero lands to every room and every thing, all stands on a floor and clear of the walls,
/// and what looks like a ladder or a door is one on the road map too.
/// </summary>
sealed class SceneCheck
{
    const string HeroBorn = "100";

    /// <summary>So far from the middle of a wall or a shut door there is room to stand.</summary>
    const float WallReach = 0.6f;

    /// <summary>Feet lie on the upper edge of their cell; so much of a cell lower they are inside it.</summary>
    const float ProbeDepth = 0.1f;

    readonly Content content;
    readonly string file;
    readonly List<Thing> things;
    readonly XElement drawing;
    readonly RoadGrid grid;
    readonly PathFinder finder;
    readonly Vector2 origin;
    readonly float cellSize;

    SceneCheck(Content content, string file, XElement scene)
    {
        this.content = content;
        this.file = file;
        things = [.. scene.Descendants("Use").Select(use => new Thing(use, PlaceOf(use)))];
        drawing = scene.Descendants("RoadMap").Single();
        grid = new(drawing.Value);
        finder = new(grid);
        origin = PlaceOf(drawing);
        cellSize = Numbers(drawing, "CellSize")[0];
    }

    public static void Run(Content content)
    {
        string scenes = Path.Combine(content.Folder, "Bundles/Scenes");
        if (!Directory.Exists(scenes)) return;
        foreach (string path in Directory.EnumerateFiles(scenes, "Map*.scene").Order(StringComparer.Ordinal))
            new SceneCheck(content, $"Assets/Bundles/Scenes/{Path.GetFileName(path)}", XDocument.Load(path, LoadOptions.SetLineInfo).Root!).Run();
    }

    void Run()
    {
        if (things.Find(thing => thing.Kind == "Born" && thing.Id == HeroBorn) is not { } start)
        {
            Report(drawing, $"without a spawn point {HeroBorn} the hero has nowhere to land");
            return;
        }
        List<Vector2> way = [];
        foreach (Thing thing in things)
        {
            switch (thing.Kind)
            {
                case "Room":
                    CheckWay(thing.Place + new Vector2(WidthOfRoom(thing) / 2, 0));
                    break;
                case "Born" or "Search" or "Survivor" or "Landing":
                    if (things.Exists(wall => wall.Kind is "Wall" or "OuterWall" or "Door" && wall.Place.Y == thing.Place.Y && MathF.Abs(wall.Place.X - thing.Place.X) < WallReach))
                        Report(thing.Element, $"{thing} stands in a wall or a door");
                    if (TileAt(thing.Place) == null) Report(thing.Element, $"{thing} stands on no floor");
                    else CheckWay(thing.Place);
                    break;
                case "Ladder" when !IsLadder(thing.Place + new Vector2(0, cellSize)):
                    Report(thing.Element, "the road map has no H for this ladder");
                    break;
                case "Barrier" when !IsLadder(thing.Place):
                    Report(thing.Element, $"{thing} bars no ladder");
                    break;
                case "Door" when CharAt(thing.Place) != 'D':
                    Report(thing.Element, $"the road map has no D for {thing}");
                    break;
            }

            void CheckWay(Vector2 goal)
            {
                way.Clear();
                finder.Find(InCells(start.Place), InCells(goal), way);
                if (way.Count == 0) Report(thing.Element, $"no way leads to {thing}");
            }
        }
        for (int x = 0; x < grid.Width; x++)
            for (int y = 1; y < grid.Height; y++)
                if (grid[x, y] == 'H' && grid[x, y - 1] != 'H' && !things.Exists(thing => thing.Kind == "Ladder" && CellOf(thing.Place) == (x, y - 1)))
                    Report(drawing, $"nothing shows the ladder in column {x + 1} of the road map");
    }

    float WidthOfRoom(Thing room)
    {
        XElement template = XDocument.Load(Path.Combine(content.Folder, $"Bundles/{room.Template}.prefab")).Root!;
        return Numbers(template.Element("BoxCollider")!, "size")[0];
    }

    bool IsLadder(Vector2 place) => CharAt(place) == 'H';

    Directions? TileAt(Vector2 place)
    {
        (int x, int y) = CellOf(place);
        return grid.Tile(x, y);
    }

    char CharAt(Vector2 place)
    {
        (int x, int y) = CellOf(place);
        return grid[x, y];
    }

    (int X, int Y) CellOf(Vector2 place)
    {
        Vector2 cell = InCells(place);
        return ((int)MathF.Floor(cell.X), (int)MathF.Floor(cell.Y - ProbeDepth));
    }

    Vector2 InCells(Vector2 place) => (place - origin) / cellSize;

    void Report(XElement where, string message) => content.Problems.Add(new(file, ((IXmlLineInfo)where).LineNumber, message));

    static Vector2 PlaceOf(XElement element)
    {
        Vector2 place = Vector2.Zero;
        foreach (XElement one in element.AncestorsAndSelf())
            if (Numbers(one, "position") is [float x, float y]) place += new Vector2(x, y);
        return place;
    }

    static float[] Numbers(XElement element, string attribute) =>
        [.. (element.Attribute(attribute)?.Value.Split(' ') ?? []).Select(number => float.Parse(number, CultureInfo.InvariantCulture))];

    /// <summary>A template that stands on the map.</summary>
    sealed record Thing(XElement Element, Vector2 Place)
    {
        public string Template { get; } = Element.Attribute("template")!.Value;

        /// <summary>The template's name, or its folder's for the rooms and for what can be searched.</summary>
        public string Kind => Template["Prefabs/Map/".Length..].Split('/')[0];

        public string? Id => Element.Element("Set")?.Attributes().FirstOrDefault(set => set.Name.LocalName is "id" or "Id" or "roomId" or "PointId")?.Value;

        public override string ToString() => Id == null ? Kind : $"{Kind} {Id}";
    }
}
