using System.Text.Json;
using System.Text.Json.Nodes;
using System.Xml;
using System.Xml.Linq;
using ContentBuilder.Pictures;
using Engine.Skeletons;

namespace ContentBuilder.Skeletons;

/// <summary>
/// Reads a character's folder: the rig, and a picture for each skin, whose groups are named after the slots that show them
/// ("head"), or after slot and picture where a slot has several ("head.blink").
/// </summary>
public static class SkeletonFolder
{
    public const string RigFile = "rig.json";

    /// <summary>The most rigs in a row, each like the next: more are a circle.</summary>
    const int MostOthers = 10;

    static readonly JsonDocumentOptions Lenient = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    /// <summary>True for a file of a character's folder: the whole folder is one asset.</summary>
    public static bool Has(SourceFile file) => File.Exists(Path.Combine(Path.GetDirectoryName(file.File)!, RigFile));

    /// <param name="path">The asset's path.</param>
    /// <param name="folder">Where its files lie.</param>
    /// <param name="problems">Takes what is wrong in them.</param>
    /// <param name="cache">Knows how large the parts of unchanged pictures are.</param>
    /// <returns>The pictures to draw, each to become a sprite, and the asset's bytes; null when the rig can't be read.</returns>
    public static (List<PictureFile> Pictures, byte[] Asset)? Read(string path, string folder, Problems problems, WorkCache cache)
    {
        string rigPath = $"{path}/{RigFile}";
        try
        {
            string text = File.ReadAllText(Path.Combine(folder, RigFile));
            List<string> others = [];
            JsonElement rig = ReadRig(folder, others).Deserialize<JsonElement>();
            SkeletonData data = RigReader.Read(rig, (word, problem) => problems.Add(rigPath, LineOf(word, text), problem));
            List<PictureFile> files = [];
            List<SkinPicture> pictures = [];
            // What others can put on fits this one, too. Their own folders draw it.
            foreach (string other in others)
                foreach (string skin in SkinsIn(Path.Combine(folder, "..", other)).Where(skin => Path.GetFileNameWithoutExtension(skin) != data.DefaultSkin!.Name))
                    ReadSkin($"{path[..path.LastIndexOf('/')]}/{other}", skin, data, problems, cache, [], pictures);
            foreach (string skin in SkinsIn(folder)) ReadSkin(path, skin, data, problems, cache, files, pictures);
            return (files, SkeletonAsset.Write(rig, pictures));
        }
        catch (Exception exception) when (IsMistake(exception))
        {
            problems.Add(rigPath, (int)((exception as JsonException)?.LineNumber ?? 0) + 1, exception.Message);
            return null;
        }
    }

    /// <summary>What a character can do, by name; null when its rig can't be read.</summary>
    /// <param name="folder">Where its files lie.</param>
    public static string[]? MovementsIn(string folder)
    {
        try { return [.. ReadRig(folder, [])["animations"]?.AsObject().Select(static one => one.Key) ?? []]; }
        catch (Exception exception) when (IsMistake(exception)) { return null; }
    }

    /// <summary>Something is wrong with the rig, and not with us. A name that stands there twice is an argument.</summary>
    static bool IsMistake(Exception exception) => exception is JsonException or InvalidOperationException or ArgumentException or IOException;

    /// <summary>A rig can be like that of another folder: then it holds only what differs.</summary>
    /// <param name="folder">Where it lies.</param>
    /// <param name="others">Takes the folders that it is like.</param>
    static JsonObject ReadRig(string folder, List<string> others)
    {
        if (others.Count > MostOthers) throw new InvalidOperationException("this rig is like others that are like it");
        JsonObject rig = JsonNode.Parse(File.ReadAllText(Path.Combine(folder, RigFile)), null, Lenient)!.AsObject();
        if (!rig.Remove("like", out JsonNode? other)) return rig;
        others.Add(other!.GetValue<string>());
        JsonObject whole = ReadRig(Path.Combine(folder, "..", others[^1]), others);
        Lay(rig, whole);
        return whole;
    }

    /// <summary>Bones, points and animations are laid over one by one, everything else as a whole.</summary>
    static void Lay(JsonObject over, JsonObject whole)
    {
        foreach ((string name, JsonNode? value) in over)
        {
            if (value is not JsonObject parts || whole[name] is not JsonObject known) whole[name] = value?.DeepClone();
            else
                foreach ((string key, JsonNode? part) in parts) known[key] = Lay(part?.DeepClone(), key, known[key]);
        }
    }

    /// <summary>An animation that is like its own name only changes the one that it replaces.</summary>
    static JsonNode? Lay(JsonNode? part, string key, JsonNode? replaced)
    {
        if (part is JsonObject animation && animation["like"] is JsonValue like && like.GetValue<string>() == key) animation["like"] = replaced?.DeepClone();
        return part;
    }

    static IEnumerable<string> SkinsIn(string folder) => Directory.EnumerateFiles(folder, "*.svg").Order(StringComparer.Ordinal);

    static void ReadSkin(string path, string file, SkeletonData data, Problems problems, WorkCache cache, List<PictureFile> files, List<SkinPicture> pictures)
    {
        string skin = Path.GetFileNameWithoutExtension(file), skinPath = $"{path}/{skin}.svg";
        XElement root;
        try { root = XDocument.Load(file, LoadOptions.SetLineInfo).Root!; }
        catch (XmlException exception)
        {
            problems.Add(skinPath, exception.LineNumber, exception.Message);
            return;
        }
        float detail = PictureFile.DetailOf(root, problems, skinPath);
        List<SkinPicture> found = [];
        foreach (XElement group in root.Elements().Where(one => one.Name.LocalName == "g"))
        {
            string id = group.Attribute("id")?.Value ?? "";
            string slot = id.Split('.')[0], name = id[(id.IndexOf('.') + 1)..];
            if (data.FindSlot(slot) < 0) problems.Add(skinPath, ((IXmlLineInfo)group).LineNumber, $"the group '{id}' is named after no slot of the rig");
            else if (SkinPart.Cut($"{path}/{skin}/{id}.svg", group, root, detail, cache) is not { } picture)
                problems.Add(skinPath, ((IXmlLineInfo)group).LineNumber, $"the group '{id}' shows nothing");
            else
            {
                files.Add(picture);
                found.Add(new(skin, slot, name, Path.ChangeExtension(picture.Path, ".png")));
            }
        }
        // A slot shows the last of its pictures at rest: the one that bears its own name.
        pictures.AddRange(found.OrderBy(one => one.Name == one.Slot));
    }

    static int LineOf(string word, string text)
    {
        int at = text.IndexOf($"\"{word}\"", StringComparison.Ordinal);
        return at < 0 ? 1 : text.AsSpan(0, at).Count('\n') + 1;
    }
}
