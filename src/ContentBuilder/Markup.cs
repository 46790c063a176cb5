using System.Xml;
using System.Xml.Linq;

namespace ContentBuilder;

/// <summary>Templates, scenes and animations as they are written, for checks that look at more than the game loads.</summary>
static class Markup
{
    /// <summary>A file's root, which knows its lines. Null when the file is missing or broken: whoever needs it for the game says so.</summary>
    public static XElement? Read(string file)
    {
        try { return File.Exists(file) ? XDocument.Load(file, LoadOptions.SetLineInfo).Root : null; }
        catch (XmlException) { return null; }
    }

    /// <summary>Why a file can't be read at all; null when it can.</summary>
    public static XmlException? FindMistake(string file)
    {
        using XmlReader reader = XmlReader.Create(file);
        try
        {
            while (reader.Read()) { }
            return null;
        }
        catch (XmlException mistake) { return mistake; }
    }
}
