using ConfigData;
using Engine.Skeletons;
using GamePlay.Battle;

namespace GamePlay.Panel;

/// <summary>Shows a pet outside of battle: it stands about, and does something else once in a while.</summary>
public sealed class PetIdleAnimPlayer : Component
{
    readonly IdleRounds rounds = new(3, 6);
    SkeletonRenderer? skeleton;
    Pet.Data? pet;

    /// <summary>The animation of what the pet does once in a while; null when it only stands about.</summary>
    string? idle1Name;

    string IdleName => pet!.IdleName!;

    /// <summary>Brings a pet, unless it is there already. Until its figure has come the last one stays.</summary>
    public void Show(Pet.Data wanted)
    {
        if (pet == wanted) return;
        pet = wanted;
        ResourceManager.Instance.LoadAsset<SkeletonData>(wanted.Model!, data =>
        {
            if (data != null && pet == wanted && this.Exists()) Play(data);
        });
    }

    protected override void OnEnabled() => Listen(true);

    protected override void OnDisabled() => Listen(false);

    void Play(SkeletonData data)
    {
        skeleton = Owner.GetOrAdd<SkeletonRenderer>();
        skeleton.Data = data;
        idle1Name = skeleton.HasSpineAnim(IdleName + "1") ? IdleName + "1" : null;
        Listen(true);
        skeleton.Play(0, idle1Name ?? IdleName, loops: idle1Name == null);
    }

    void Listen(bool isOn)
    {
        if (skeleton == null) return;
        skeleton.Completed -= OnCompleted;
        if (isOn) skeleton.Completed += OnCompleted;
    }

    void OnCompleted(TrackEntry entry)
    {
        if (idle1Name == null) return;
        if (entry.AnimationName == idle1Name) skeleton!.Play(0, IdleName, loops: true);
        else if (entry.AnimationName == IdleName && rounds.IsOver()) skeleton!.Play(0, idle1Name);
    }
}
