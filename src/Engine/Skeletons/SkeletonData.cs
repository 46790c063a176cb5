using System.Collections.Immutable;
using System.Diagnostics.CodeAnalysis;

namespace Engine.Skeletons;

/// <summary>What all skeletons of a kind share: bones, slots, skins and animations.</summary>
public sealed class SkeletonData : EngineObject
{
    readonly Dictionary<string, SkeletonAnimation> animations = new(StringComparer.Ordinal);

    public required ImmutableArray<BoneData> Bones { get; init; }

    /// <summary>From the back to the front.</summary>
    public required ImmutableArray<SlotData> Slots { get; init; }

    public List<Skin> Skins { get; } = [];

    /// <summary>Worn below all others; also holds the points and what was added while the game runs.</summary>
    public Skin? DefaultSkin { get; set; }

    public AimData? Aim { get; init; }
    public ImmutableArray<LegData> Legs { get; init; } = [];

    /// <summary>Seconds in which one animation passes into the next.</summary>
    public float Mix { get; init; }

    public IReadOnlyCollection<SkeletonAnimation> Animations => animations.Values;

    /// <summary>The number of the first bone of a name; -1 when there is none.</summary>
    public int FindBone(string name)
    {
        for (int i = 0; i < Bones.Length; i++)
            if (Bones[i].Name == name) return i;
        return -1;
    }

    /// <summary>The number of a slot; -1 when there is none.</summary>
    public int FindSlot(string name)
    {
        for (int i = 0; i < Slots.Length; i++)
            if (Slots[i].Name == name) return i;
        return -1;
    }

    public Skin? FindSkin(string name) => Skins.Find(skin => skin.Name == name);

    public bool TryFindAnimation(string name, [NotNullWhen(true)] out SkeletonAnimation? animation) => animations.TryGetValue(name, out animation);

    internal void Add(SkeletonAnimation animation) => animations[animation.Name] = animation;
}
