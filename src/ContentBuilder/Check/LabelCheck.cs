using System.Xml;
using System.Xml.Linq;
using ConfigData;
using ContentBuilder.Skeletons;
using Engine.Assets;
using Engine.Drawing;
using Engine.Skeletons;
using Engine.UI;
using FrameWork;

namespace ContentBuilder.Check;

/// <summary>
/// The texts, sounds and movements that templates name: the game would show the key, keep silent and let the figure stand. Of a missing picture
/// it tells when it loads the template, unless the picture may be missing still: then it is noted here, and gets something plain in its place.
/// </summary>
static class LabelCheck
{
    public static void Run(Content content)
    {
        foreach (SourceFile file in SourceFile.AllIn(content.Folder).Where(static file => file.Extension is ".prefab" or ".scene"))
        {
            foreach (XAttribute name in Markup.Read(file.File)?.Descendants().Attributes().Where(name => name.Value != "") ?? [])
            {
                if (Is(name, nameof(Image.Sprite))) content.HasAsset(AssetExtensionAttribute.FullPath(name.Value, typeof(Sprite)));
                else if (Lost(content, name) is { } lost)
                    content.Problems.Add(new(file.Path, ((IXmlLineInfo)name).LineNumber, $"there is no {lost} {name.Value}"));
            }
        }
    }

    static string? Lost(Content content, XAttribute name)
    {
        if (Is(name, nameof(LocalizedText.key)) && name.Parent!.Name.LocalName == nameof(LocalizedText))
            return content.Find<Language.Data>(name.Value) == null ? "text" : null;
        if (Is(name, nameof(SkeletonRenderer.Animation)) && name.Parent!.Name.LocalName == nameof(SkeletonRenderer))
            return Moves(content, name) ? null : "movement";
        bool isSound = Is(name, nameof(MButton.soundName)) || Is(name, nameof(PlaySound.openSoundName)) || Is(name, nameof(PlaySound.closeSoundName));
        return isSound && content.Find<Sound.Data>(name.Value) == null ? "row in Sound for" : null;
    }

    /// <summary>A figure that is missing or broken is told elsewhere.</summary>
    static bool Moves(Content content, XAttribute movement) => movement.Parent!.Attribute("data")?.Value is not { } figure
        || SkeletonFolder.MovementsIn(Path.Combine(content.Folder, "Bundles", figure)) is not { } movements || movements.Contains(movement.Value);

    static bool Is(XAttribute name, string field) => name.Name.LocalName.Equals(field, StringComparison.OrdinalIgnoreCase);
}
