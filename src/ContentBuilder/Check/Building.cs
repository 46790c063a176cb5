using System.Globalization;
using System.Numerics;
using System.Xml;
using System.Xml.Linq;
using Engine.Paths;

namespace ContentBuilder.Check;

/// <summary>A map's scene: its road map, and the templates that stand on it.</summary>
sealed class Building
{
    /// <summary>Feet lie on the upper edge of their cell; so much of a cell lower they are inside it.</summary>
    const float ProbeDepth = 0.1f;

    readonly Content content;
    readonly string file;
    readonly Vector2 origin;

    public Building(Content content, string path)
    {
        this.content = content;
        Name = Path.GetFileNameWithoutExtension(path);
        file = $"Assets/Bundles/Scenes/{Name}.scene";
        XElement scene = XDocument.Load(path, LoadOptions.SetLineInfo).Root!;
        Things = [.. scene.Descendants("Use").Select(use => new Thing(use, PlaceOf(use)))];
        Drawing = scene.Descendants("RoadMap").Single();
        Grid = new(Drawing.Value);
        origin = PlaceOf(Drawing);
        CellSize = Numbers(Drawing, "CellSize")[0];
    }

    public string Name { get; }
    public List<Thing> Things { get; }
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

    public static float[] Numbers(XElement element, string attribute) =>
        [.. (element.Attribute(attribute)?.Value.Split(' ') ?? []).Select(number => float.Parse(number, CultureInfo.InvariantCulture))];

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
        public string Template { get; } = Element.Attribute("template")!.Value;

        /// <summary>The template's name, or its folder's for the rooms and for what can be searched.</summary>
        public string Kind => Template["Prefabs/Map/".Length..].Split('/')[0];

        public string? Id => Element.Element("Set")?.Attributes().FirstOrDefault(set => set.Name.LocalName is "id" or "Id" or "roomId" or "PointId")?.Value;

        public override string ToString() => Id == null ? Kind : $"{Kind} {Id}";
    }
}
