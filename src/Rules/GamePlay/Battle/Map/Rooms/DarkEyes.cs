using Engine.Animation;
using Engine.Drawing;

namespace GamePlay.Battle;

/// <summary>Somebody stares out of a dark room. One sees little more than his eyes, until he runs when the hero comes in.</summary>
public sealed class DarkEyes : Component, IDrawScope
{
    /// <summary>How long one sees them run.</summary>
    public const float FleeSeconds = 1;

    /// <summary>So high over his feet a body of the usual height has its eyes.</summary>
    const float EyeHeight = 1.875f;

    /// <summary>Stands on the floor below the eyes.</summary>
    public SceneObject goBody = null!;

    Vector4 room = Area.Everything;

    /// <param name="room">Its bounds: behind its walls nobody sees him run any more.</param>
    public void Flee(Vector2 hero, Vector4 room)
    {
        this.room = room;
        Owner.LocalScale = new(hero.X < Owner.Position.X ? 1 : -1, 1);
        Get<Animator>()!.Play("flee");
    }

    public void Enter(ref DrawScope scope) => scope.ClipTo(room);

    protected override void OnStarted()
    {
        float height = Owner.LocalPosition.Y;
        (goBody.LocalPosition, goBody.LocalScale) = (new(0, -height), new(1, height / EyeHeight));
    }
}
