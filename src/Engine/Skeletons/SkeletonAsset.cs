using System.Text.Json;
using Engine.Drawing;
using Engine.Templates;

namespace Engine.Skeletons;

/// <summary>A picture of a skin: the slot that shows it, its name there, and where the sprite lies in the package.</summary>
public sealed record SkinPicture(string Skin, string Slot, string Name, string Sprite);

/// <summary>A skeleton as packages store it: its rig, and a list of the pictures of all skins.</summary>
public static class SkeletonAsset
{
    public static byte[] Write(JsonElement rig, IReadOnlyList<SkinPicture> pictures) => JsonSerializer.SerializeToUtf8Bytes(new Content(rig, pictures));

    public static SkeletonData Read(byte[] bytes, string path, ITemplateSource source)
    {
        Content content = JsonSerializer.Deserialize<Content>(bytes)!;
        SkeletonData data = RigReader.Read(content.Rig, (_, problem) => source.Report(new(path, 1, problem)));
        foreach (SkinPicture picture in content.Pictures)
        {
            if (data.FindSkin(picture.Skin) is not { } skin) data.Skins.Add(skin = new(picture.Skin));
            if (source.FindAsset(picture.Sprite, typeof(Sprite)) is Sprite sprite)
                skin.Set(data.FindSlot(picture.Slot), new PictureAttachment(picture.Name, sprite));
            else source.Report(new(path, 1, $"there is no picture {picture.Sprite}"));
        }
        return data;
    }

    sealed record Content(JsonElement Rig, IReadOnlyList<SkinPicture> Pictures);
}
