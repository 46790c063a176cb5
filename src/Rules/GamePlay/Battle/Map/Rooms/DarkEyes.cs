using Engine.Animation;

namespace GamePlay.Battle;

/// <summary>Eyes that stare out of a dark room. Whoever they belong to runs when the hero comes in.</summary>
public sealed class DarkEyes : Component
{
    /// <summary>How long one sees them run.</summary>
    public const float FleeSeconds = 1;

    public void Flee(Vector2 hero)
    {
        Owner.LocalScale = new(hero.X < Owner.Position.X ? 1 : -1, 1);
        Get<Animator>()!.Play("flee");
    }
}
