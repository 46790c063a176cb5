/*
 * Builds a SkeletonData from the JSON of a rig. The order in Read matters: bones come first,
 * because slots, aim, legs and animations refer to them by name and are stored with their indexes.
 * Points need the slots, and animations need both lists of names. A lookup that fails reports the
 * name and gives -1, and each caller decides whether to leave the entry out. The small helpers at
 * the end supply defaults for what is missing and convert places into the engine's units and
 * directions.
 */
using System.Collections.Immutable;
using System.Numerics;
using System.Text.Json;
using Engine.Drawing;

namespace Engine.Skeletons;

/// <summary>
/// Reads a rig, the file that gives a figure its bones and motions. It speaks the language of the pictures: pixels, y down, degrees
/// clockwise; the skeleton made of it speaks the engine's. A problem is reported with the word it is about, and reading goes on.
/// </summary>
public sealed class RigReader
{
    /// <summary>The most bones that a skeleton can have.</summary>
    const int MaxBones = 64;

    readonly Action<string, string> report;
    /// <summary>
    /// A name's index here is the bone's index in the skeleton, so each bone read must add exactly
    /// one name, even one that stands there twice. Lookups then find the first.
    /// </summary>
    readonly List<string> bones = [];
    readonly List<string> slots = [];

    RigReader(Action<string, string> report) => this.report = report;

    /// <param name="rig">The content of a rig file.</param>
    /// <param name="report">Takes each problem: the word in the file that it is about, and what is wrong.</param>
    public static SkeletonData Read(JsonElement rig, Action<string, string> report) => new RigReader(report).Read(rig);

    internal static float Pixels(float value) => value / Sprite.PixelsPerUnit;

    SkeletonData Read(JsonElement rig)
    {
        // Unknown parts are only reported, so a misspelt "legs" doesn't vanish without a word.
        foreach (JsonProperty part in rig.EnumerateObject())
            if (part.Name is not ("mix" or "bones" or "slots" or "points" or "legs" or "aim" or "animations"))
                report(part.Name, $"a rig has no part '{part.Name}'");
        ImmutableArray<BoneData> allBones = ReadBones(Part(rig, "bones"));
        foreach (JsonElement slot in rig.TryGetProperty("slots", out JsonElement list) ? list.EnumerateArray() : default) slots.Add(slot.GetString()!);
        AimData? aim = ReadAim(rig, ref allBones);
        // A slot has the name of the bone that carries it, so each slot name is looked up among
        // the bones too. Legs with an unknown bone come back as null, and OfType drops them.
        SkeletonData data = new()
        {
            Bones = allBones,
            Slots = [.. slots.Select(slot => new SlotData(slot, Bone(slot)))],
            Aim = aim,
            Legs = [.. Part(rig, "legs").Select(leg => ReadLeg(leg, allBones)).OfType<LegData>()],
            Mix = rig.TryGetProperty("mix", out JsonElement mix) ? mix.GetSingle() : 0.1f,
            DefaultSkin = new("default"),
        };
        data.Skins.Add(data.DefaultSkin);
        foreach (JsonProperty point in Part(rig, "points"))
        {
            // "on" names a slot here, not a bone. A point whose slot isn't found is reported and
            // left out.
            if (Slot(Text(point.Value, "on")) is >= 0 and int slot)
                data.DefaultSkin.Set(slot, new PointAttachment(point.Name, Place(point.Value, "at"), -Number(point.Value, "a")));
        }
        RigAnimationReader animations = new(bones, slots, report);
        foreach (JsonProperty animation in Part(rig, "animations")) data.Add(animations.Read(animation));
        return data;
    }

    ImmutableArray<BoneData> ReadBones(IEnumerable<JsonProperty> list)
    {
        ImmutableArray<BoneData>.Builder all = ImmutableArray.CreateBuilder<BoneData>();
        foreach (JsonProperty bone in list)
        {
            if (bones.Contains(bone.Name)) report(bone.Name, $"the bone '{bone.Name}' stands here twice");
            string on = Text(bone.Value, "on");
            // Looked up before the bone's own name is added, so only bones further up can be
            // found. That keeps parents before children and rules out circles; a parent that
            // stands later is reported and counts as -1.
            int parent = on == "" ? -1 : Bone(on);
            bones.Add(bone.Name);
            BonePose pose = new(Place(bone.Value, "at"), -Number(bone.Value, "a"), new(Number(bone.Value, "sx", 1), Number(bone.Value, "sy", 1)));
            all.Add(new(bone.Name, parent, pose) { Tip = Place(bone.Value, "tip"), Late = Number(bone.Value, "late") });
        }
        // SkeletonAnimation.Moved has one bit for each bone in a ulong. Bone 64 would share the
        // bit of bone 0, because a shift of a ulong uses only the low six bits of the count.
        if (all.Count > MaxBones) report("bones", $"{all.Count} bones are more than the {MaxBones} that a skeleton can have");
        return all.ToImmutable();
    }

    /// <summary>
    /// The array can't be changed in place, so each share makes a new one, and ref hands the last
    /// back to Read. Nothing is changed unless all three bones are found.
    /// </summary>
    AimData? ReadAim(JsonElement rig, ref ImmutableArray<BoneData> all)
    {
        if (!rig.TryGetProperty("aim", out JsonElement aim)) return null;
        int bone = Bone(Text(aim, "bone")), dir = Bone(Text(aim, "dir")), target = Bone(Text(aim, "target"));
        if (bone < 0 || dir < 0 || target < 0) return null;
        // Set before the shares are read, so an entry under "share" for the aiming bone itself
        // wins over this 1.
        all = all.SetItem(bone, all[bone] with { AimShare = 1 });
        foreach (JsonProperty share in Part(aim, "share"))
            if (Bone(share.Name) is >= 0 and int other) all = all.SetItem(other, all[other] with { AimShare = share.Value.GetSingle() });
        return new(bone, dir, target, Place(aim, "up"));
    }

    LegData? ReadLeg(JsonProperty leg, ImmutableArray<BoneData> all)
    {
        int foot = Bone(leg.Name), upper = Bone(leg.Value[0].GetString()!), lower = Bone(leg.Value[1].GetString()!);
        if (foot < 0 || upper < 0 || lower < 0) return null;
        float length = all[lower].Setup.Position.Length();
        // The lower length is what the upper bone leaves of the way from hip to foot, which holds
        // because the leg is straight at rest. With the lower bone 3 below the upper and the foot
        // 5 below it, the lengths are 3 and 2.
        return new(upper, lower, foot, length, Vector2.Distance(AtRest(all, upper), AtRest(all, foot)) - length);
    }

    /// <summary>
    /// Adds up positions alone, as far as the root's parent of -1. Angles and scales of the parents
    /// don't enter, so legs rely on bones above them that neither turn nor scale at rest.
    /// </summary>
    static Vector2 AtRest(ImmutableArray<BoneData> all, int bone) =>
        bone < 0 ? Vector2.Zero : AtRest(all, all[bone].Parent) + all[bone].Setup.Position;

    int Bone(string name) => Known(bones, name, "bone");
    int Slot(string name) => Known(slots, name, "slot");

    int Known(List<string> names, string name, string kind)
    {
        int index = names.IndexOf(name);
        if (index < 0) report(name, $"there is no {kind} '{name}'");
        return index;
    }

    /// <summary>
    /// The default takes the type of the enumerator, so a missing part is an empty sequence and not
    /// null, and callers can loop without a check.
    /// </summary>
    static IEnumerable<JsonProperty> Part(JsonElement of, string name) => of.TryGetProperty(name, out JsonElement part) ? part.EnumerateObject() : default;
    static string Text(JsonElement of, string name) => of.TryGetProperty(name, out JsonElement text) ? text.GetString()! : "";
    static float Number(JsonElement of, string name, float missing = 0) => of.TryGetProperty(name, out JsonElement number) ? number.GetSingle() : missing;
    /// <summary>
    /// Two pixel values, x and y, with y turned upwards: [10, 20] becomes (10, -20) divided by
    /// PixelsPerUnit. A missing place is the zero vector.
    /// </summary>
    static Vector2 Place(JsonElement of, string name) =>
        of.TryGetProperty(name, out JsonElement place) ? new(Pixels(place[0].GetSingle()), -Pixels(place[1].GetSingle())) : default;
}
