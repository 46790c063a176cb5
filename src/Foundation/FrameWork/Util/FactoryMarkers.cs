/*
 * Declares attributes that tie a class to a text name, one attribute type for each kind of battle
 * object. The name is given in the constructor and can only be read afterwards. A class can carry
 * a given marker once, since repetition is not allowed by default, and a derived class does not
 * take over the marker of its base: it needs its own. The attributes do nothing by themselves;
 * whatever reads them by reflection has to act on the name.
 */
namespace FrameWork;

// The battle makes its objects by the class names that the config tables hold. Each marker enters a class under a name.

[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class SkillAttribute(string skillName) : Attribute
{
    /// <summary>
    /// Kept exactly as written at the class, with no check for null, empty or duplicate names.
    /// </summary>
    public string SkillName { get; } = skillName;
}

[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class BulletAttribute(string bulletName) : Attribute
{
    public string BulletName { get; } = bulletName;
}

[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class BuffAttribute(string buffName) : Attribute
{
    public string BuffName { get; } = buffName;
}

[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class BombAttribute(string bombName) : Attribute
{
    public string BombName { get; } = bombName;
}

[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class TrapAttribute(string trapName) : Attribute
{
    public string TrapName { get; } = trapName;
}

[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class EffectAttribute(string effectName) : Attribute
{
    public string EffectName { get; } = effectName;
}

/// <summary>
/// Has the same property name as EffectAttribute but is a separate type, so a search for one marker
/// does not find classes that carry the other.
/// </summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class GemEffectAttribute(string effectName) : Attribute
{
    public string EffectName { get; } = effectName;
}

[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class SummonerAttribute(string summonerName) : Attribute
{
    public string SummonerName { get; } = summonerName;
}

[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class CharAttribute(string charName) : Attribute
{
    public string CharName { get; } = charName;
}
