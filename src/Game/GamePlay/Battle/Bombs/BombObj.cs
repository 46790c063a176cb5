/*
 * Carries the data of one explosion together with its caster, its skill and, where there is one,
 * its bullet.
 */
using ConfigData;

namespace GamePlay.Battle;

/// <summary>An explosion.</summary>
public class BombObj
{
    public SceneObject prefab = null!;
    public Bomb.Data data = null!;
    public UnitState caster = null!;
    public SkillObj skill = null!;
    public BulletState? bullet;
    /// <summary>
    /// Starts at -1, not at the int default of 0.
    /// </summary>
    public int targetId = -1;

    public static void InitStatic() => throw new NotImplementedException();
    public Vector2 GetPosition() => throw new NotImplementedException();
}
