using ConfigData;

namespace GamePlay.Battle;

/// <summary>A state on a unit, for a time or for good.</summary>
public class BuffObj(UnitState caster, UnitState carrier, SkillObj? skill, BuffTemplate.Data buffModel)
{
    public UnitState caster = caster;
    public UnitState carrier = carrier;
    public SkillObj? skill = skill;
    public int maxStack;
    public BuffType.Data buffType = null!;
    public BuffTemplate.Data buffModel = buffModel;

    /// <summary>What each stack adds to the carrier's stats.</summary>
    public CharacterProperty.Data prop = null!;

    /// <summary>Stays until somebody takes it away.</summary>
    public bool isKeep;

    /// <summary>Seconds left, of all stacks together.</summary>
    public float duration;

    /// <summary>Seconds left of each stack: they run out one after another.</summary>
    public readonly List<float> stackTimes = [];
    public int stackForKeep;
    public float timeElapsed, tickedTime, effect;
    public int ticked;

    public int stack => throw new NotImplementedException();

    public static void InitStatic() => throw new NotImplementedException();

    public virtual void OnOccur(BuffObj buffObj, int modifyStack) => throw new NotImplementedException();
    public virtual void OnRemoved(BuffObj buffObj) => throw new NotImplementedException();
    public void OnUpdate(float deltaTime) { }
    public void OnFixedUpdate(float deltaTime) => throw new NotImplementedException();
    public string GetDesc() => throw new NotImplementedException();
}
