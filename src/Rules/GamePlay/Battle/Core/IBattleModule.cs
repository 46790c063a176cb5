namespace GamePlay.Battle;

/// <summary>A part of the running battle. <see cref="BattleManager"/> makes one of each kind for every battle and steps them in their order.</summary>
public abstract class IBattleModule
{
    public BattleManager battleManager = null!;
    public BattleArgs args = null!;

    /// <summary>Called once for each battle, when the map is there. Overrides call the base first.</summary>
    public virtual void Init(BattleArgs args)
    {
        this.args = args;
        battleManager = BattleManager.Instance;
    }

    /// <summary>Called when everything is loaded and the hero stands on the map.</summary>
    public virtual void PreLoadEnd() { }

    public virtual void Pause() { }
    public virtual void Resume() { }

    /// <summary>Called in every frame, with its time at the battle's speed.</summary>
    public abstract void Update(float dt);

    /// <summary>Called in every physics step, with its time at the battle's speed.</summary>
    public abstract void FixedUpdate(float dt);

    public abstract void ExitBattle();
}
