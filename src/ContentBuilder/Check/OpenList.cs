using System.IO.Enumeration;

namespace ContentBuilder.Check;

/// <summary>
/// What the content may name although nobody has made it yet: paths of assets and names of classes, one pattern a line, with * for
/// anything. For a missing picture or sound on the list the builder makes a plain one.
/// </summary>
public sealed class OpenList(IEnumerable<string> lines)
{
    readonly string[] patterns = [.. lines.Select(line => line.Split('#')[0].Trim()).Where(line => line != "")];

    /// <summary>The list of a content folder.</summary>
    public static OpenList Read(string assets)
    {
        string file = Path.Combine(assets, "open.txt");
        return new(File.Exists(file) ? File.ReadLines(file) : []);
    }

    public bool Has(string name) => patterns.Any(pattern => FileSystemName.MatchesSimpleExpression(pattern, name, ignoreCase: false));
}
