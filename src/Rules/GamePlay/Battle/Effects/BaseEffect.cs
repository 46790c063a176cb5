using ConfigData;

namespace GamePlay.Battle;

/// <summary>A twist that a card gives to one skill. The skill tells it all that happens; a second card of the kind only adds its parameters.</summary>
public abstract class BaseEffect
{
    readonly Dictionary<EEffectInfoKey, float> infoDic = [];

    /// <summary>The first row of its kind on this skill.</summary>
    public EffectParam.Data Config { get; set; } = null!;

    public string? EffectName => Config.EffectLogic;

    public void SetConfig(EffectParam.Data row) => Config = row;

    public float GetKey(EEffectInfoKey key, float missing = 0) => infoDic.GetValueOrDefault(key, missing);
    public void SetKey(EEffectInfoKey key, float value) => infoDic[key] = value;

    /// <summary>Called once, before the first parameters come.</summary>
    public virtual void OnCreate(EffectCreateData createData) { }
    public virtual void Update(float deltaTime) { }

    /// <summary>Called when the battle is left.</summary>
    public virtual void OnDestroy() { }

    /// <summary>Called when something has happened to the skill.</summary>
    public abstract void Apply(in EffectContext context);

    /// <summary>Takes the parameters of one more row.</summary>
    public abstract void AddEffect(string? strParam, UnitState owner);

    /// <summary>Called when the owner comes back to life.</summary>
    public virtual void Reset() { }
}
