/*
 * Carries the state of one thing that an attack sent out: its table data, caster, skill, timers
 * and scene parts. The fields are public and mutable, so other battle code can change them at any
 * time. Subclasses can react to the caster through a virtual method.
 */
using ConfigData;
using Engine.Animation;
using Engine.Physics;

namespace GamePlay.Battle;

/// <summary>Whatever an attack sends out or leaves in the air: shots, swings, flames, clouds. Kinds say what it does besides flying and hitting.</summary>
public class BulletState
{
    public int hp = 1;
    public bool waitRemove;
    /// <summary>
    /// The scene parts here are nullable, so check each before use.
    /// </summary>
    public SceneObject? prefab;
    public Animator? animator;
    public bool fromPool;
    public ReferenceCollector? refCollector;
    public Collider? collider;
    public ERace side;
    public int camp;
    public SkillObj skill = null!;
    public float duration, fullDuration, atkInterval, timeElapsed;
    public Bullet.Data baseData = null!;
    public UnitState caster = null!;
    /// <summary>
    /// Can be null, unlike the caster, which is declared as present.
    /// </summary>
    public UnitState? target;
    public ExtendDamageData extendDamageData;

    public Bullet.Data Data => throw new NotImplementedException();

    public static void InitStatic() => throw new NotImplementedException();

    /// <summary>
    /// Does nothing by default, so only kinds that react to the caster's animation events need to
    /// override it.
    /// </summary>
    public virtual void OnCasterEvent(string animName, string eventName) { }
    public Vector2 GetPosition() => throw new NotImplementedException();
    public void SetPosition(Vector2 position) => throw new NotImplementedException();
    public void SingleDamage(UnitState unit) => throw new NotImplementedException();
    public bool BombDamage() => throw new NotImplementedException();
}
