using Engine.Animation;

namespace GamePlay.Battle;

/// <summary>Somebody stares out of a dark room. One sees little more than his eyes, and in the light there is nobody.</summary>
public sealed class DarkEyes : Component
{
    /// <summary>The height of the eyes over the feet, for a body of the usual height.</summary>
    const float EyeHeight = 1.875f;

    /// <summary>The body, which stands on the floor below the eyes.</summary>
    public SceneObject goBody = null!;

    /// <summary>The light has dazzled them.</summary>
    public void Shut() => Get<Animator>()!.Play("shut");

    protected override void OnStarted()
    {
        float height = Owner.LocalPosition.Y;
        (goBody.LocalPosition, goBody.LocalScale) = (new(0, -height), new(1, height / EyeHeight));
    }
}
