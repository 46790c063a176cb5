using System.Numerics;
using System.Xml;
using System.Xml.Linq;
using Engine.Paths;
using Engine.Templates;

namespace ContentBuilder.Check;

/// <summary>A map's scene: its road map, and the templates that stand on it.</summary>
sealed class Building
{
    /// <summary>The part of a cell by which a place is lowered to find whose floor it is: feet lie on the upper edge of their cell.</summary>
    const float ProbeDepth = 0.1f;

    readonly Content content;
    readonly string file;
    readonly Vector2 origin;

    public Building(Content content, string name, XElement scene, XElement drawing)
    {
        this.content = content;
        Name = name;
        file = FileOf(name);
        Things = [.. scene.Descendants("Use").Select(use => new Thing(use, PlaceOf(use)))];
        Drawing = drawing;
        Grid = new(Drawing.Value);
        origin = PlaceOf(Drawing);
        Portals = [.. Things.Where(thing => thing.Kind == "Portal").SelectMany(from => Things.Where(to => to.IsLinkedTo(from)).Select(to => (from, to)))];
        CellSize = Numbers(Drawing, nameof(RoadMap.CellSize)) is [> 0 and float size] ? size : new RoadMap().CellSize;
    }

    public string Name { get; }
    public List<Thing> Things { get; }

    /// <summary>Both directions of each pair.</summary>
    public List<(Thing From, Thing To)> Portals { get; }
    public XElement Drawing { get; }
    public RoadGrid Grid { get; }
    public float CellSize { get; }

    public Vector2 InCells(Vector2 place) => (place - origin) / CellSize;

    /// <summary>The cell on which somebody at a place stands.</summary>
    public (int X, int Y) CellOf(Vector2 place)
    {
        Vector2 cell = InCells(place);
        return ((int)MathF.Floor(cell.X), (int)MathF.Floor(cell.Y - ProbeDepth));
    }

    public void Report(XElement where, string message) => content.Problems.Add(new(file, ((IXmlLineInfo)where).LineNumber, message));

    public static string FileOf(string name) => $"Assets/Bundles/Scenes/{name}.scene";

    /// <summary>None where they are unreadable: the build tells that.</summary>
    public static float[] Numbers(XElement element, string attribute) => ValueText.Numbers(element.Attribute(attribute)?.Value ?? "") ?? [];

    static Vector2 PlaceOf(XElement element)
    {
        Vector2 place = Vector2.Zero;
        foreach (XElement one in element.AncestorsAndSelf())
            if (Numbers(one, "position") is [float x, float y]) place += new Vector2(x, y);
        return place;
    }

    /// <summary>A template that stands on the map.</summary>
    public sealed record Thing(XElement Element, Vector2 Place)
    {
        public string Template { get; } = Element.Attribute("template")?.Value ?? "";

        /// <summary>The template's name, or its folder's for the rooms and for what can be searched.</summary>
        public string Kind => Template.Split('/') is ["Prefabs", "Map", var kind, ..] ? kind : "";

        public string? Id => Element.Element("Set")?.Attributes().FirstOrDefault(set => set.Name.LocalName is "id" or "Id" or "roomId" or "PointId" or "vehicleId")?.Value;

        public bool IsLinkedTo(Thing portal) =>
            Element.Element("Set")?.Attribute("link")?.Value is [_, .. string key] && key == portal.Element.Attribute("key")?.Value;

        public override string ToString() => Id == null ? Kind : $"{Kind} {Id}";
    }
}
