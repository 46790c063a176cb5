using System.Numerics;
using System.Xml;
using System.Xml.Linq;
using Engine.Templates;

namespace ContentBuilder.Pictures;

/// <summary>
/// An SVG of the project. Its root may say how the game uses it: data-border="left top right bottom" for slicing,
/// data-pivot="x y", from 0 to 1 from the lower left, and data-detail="2" for two pixels in place of one, where a screen shows it enlarged.
/// </summary>
public sealed record PictureFile(string Path, string Svg, Vector4 Border, Vector2 Pivot, float Detail = 1)
{
    public const string DetailAttribute = "data-detail";

    public static PictureFile? Read(string path, string file, Problems problems)
    {
        string svg = File.ReadAllText(file);
        try
        {
            XElement root = XDocument.Parse(svg, LoadOptions.SetLineInfo).Root!;
            float[] border = Numbers(root, "data-border", 4, problems, path) ?? [0, 0, 0, 0];
            float[] pivot = Numbers(root, "data-pivot", 2, problems, path) ?? [0.5f, 0.5f];
            return new(path, svg, new(border), new(pivot), DetailOf(root, problems, path));
        }
        catch (XmlException exception)
        {
            problems.Add(path, exception.LineNumber, exception.Message);
            return null;
        }
    }

    /// <summary>How many pixels each side of one gets.</summary>
    public static float DetailOf(XElement root, Problems problems, string path) =>
        Numbers(root, DetailAttribute, 1, problems, path) is [var detail] ? detail : 1;

    static float[]? Numbers(XElement root, string attribute, int count, Problems problems, string path)
    {
        if (root.Attribute(attribute)?.Value is not { } text) return null;
        if (ValueText.Numbers(text) is { } numbers && numbers.Length == count) return numbers;
        problems.Add(path, ((IXmlLineInfo)root).LineNumber, $"{attribute}=\"{text}\": expected {count} numbers");
        return null;
    }
}
