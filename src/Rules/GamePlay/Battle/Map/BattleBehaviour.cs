using Engine.Templates;

namespace GamePlay.Battle;

/// <summary>Something on the map that lives in battle time: <see cref="MapObj"/> updates it, holds it during pauses and lets it go in the end.</summary>
public abstract class BattleBehaviour : Component
{
    protected static BattleManager battleManager = null!;

    /// <summary>The character with whom this deals right now.</summary>
    [NotInTemplate] public PlayerCharState? player;

    /// <summary>A battle begins.</summary>
    public static void InitStatic() => battleManager = BattleManager.Instance;

    /// <param name="deltaTime">The frame's time at the battle's speed.</param>
    public virtual void OnUpdate(float deltaTime) { }

    public virtual void OnPause() { }
    public virtual void OnResume() { }

    /// <summary>The battle or its own time is over. Objects of the scene stay where they are.</summary>
    public virtual void OnRelease() => PoolManager.Release(Owner);
}
