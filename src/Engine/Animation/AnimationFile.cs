using Engine.Assets;

namespace Engine.Animation;

/// <summary>The named states of an animator. The first one plays by itself whenever the animator comes to life.</summary>
[AssetExtension(".anim")]
public sealed class AnimationFile(IReadOnlyList<AnimationClip> states) : EngineObject
{
    public IReadOnlyList<AnimationClip> States { get; } = states;

    public AnimationClip? Find(string state)
    {
        for (int i = 0; i < States.Count; i++)
            if (States[i].Name == state) return States[i];
        return null;
    }
}
