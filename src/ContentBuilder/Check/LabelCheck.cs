using System.Xml;
using System.Xml.Linq;
using ConfigData;
using FrameWork;

namespace ContentBuilder.Check;

/// <summary>The texts and sounds that templates name. The game would show the key, and keep silent.</summary>
static class LabelCheck
{
    public static void Run(Content content)
    {
        foreach (SourceFile file in SourceFile.AllIn(content.Folder).Where(static file => file.Extension is ".prefab" or ".scene"))
            foreach (XAttribute name in Markup.Read(file.File)?.Descendants().Attributes().Where(name => name.Value != "") ?? [])
                if (Lost(content, name) is { } lost)
                    content.Problems.Add(new(file.Path, ((IXmlLineInfo)name).LineNumber, $"there is no {lost} {name.Value}"));
    }

    static string? Lost(Content content, XAttribute name)
    {
        if (Is(name, nameof(LocalizedText.key)) && name.Parent!.Name.LocalName == nameof(LocalizedText)) return content.Find<Language.Data>(name.Value) == null ? "text" : null;
        bool isSound = Is(name, nameof(MButton.soundName)) || Is(name, nameof(PlaySound.openSoundName)) || Is(name, nameof(PlaySound.closeSoundName));
        return isSound && content.Find<Sound.Data>(name.Value) == null ? "sound" : null;
    }

    static bool Is(XAttribute name, string field) => name.Name.LocalName.Equals(field, StringComparison.OrdinalIgnoreCase);
}
