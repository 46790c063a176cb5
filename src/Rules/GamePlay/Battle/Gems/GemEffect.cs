namespace GamePlay.Battle;

/// <summary>What a gem, a skin or a card does for its unit all through the battle.</summary>
public abstract class GemEffect
{
    /// <summary>The name by which it was made: a unit has one of each.</summary>
    public string Name = "";

    /// <summary>Once, with the parameters in place.</summary>
    public abstract void OnCreate(GemEffectCreateData createData);
    public abstract void Destroy();

    /// <summary>Takes the parameters of one more row of this kind.</summary>
    public abstract void AddEffect(string? strParam, UnitState owner);
    public virtual void Reset() { }
}
