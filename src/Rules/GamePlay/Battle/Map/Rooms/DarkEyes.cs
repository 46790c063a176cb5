using Engine.Animation;

namespace GamePlay.Battle;

/// <summary>Somebody stares out of a dark room. One sees little more than his eyes, until he runs when the hero comes in.</summary>
public sealed class DarkEyes : Component
{
    /// <summary>How long one sees them run.</summary>
    public const float FleeSeconds = 1;

    /// <summary>So high over his feet a body of the usual height has its eyes.</summary>
    const float EyeHeight = 1.875f;

    /// <summary>Stands on the floor below the eyes.</summary>
    public SceneObject goBody = null!;

    public void Flee(Vector2 hero)
    {
        Owner.LocalScale = new(hero.X < Owner.Position.X ? 1 : -1, 1);
        Get<Animator>()!.Play("flee");
    }

    protected override void OnStarted()
    {
        float height = Owner.LocalPosition.Y;
        (goBody.LocalPosition, goBody.LocalScale) = (new(0, -height), new(1, height / EyeHeight));
    }
}
