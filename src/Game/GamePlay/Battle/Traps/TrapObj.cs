using ConfigData;

namespace GamePlay.Battle;

/// <summary>An area on the map that hurts whoever stands in it.</summary>
public class TrapObj
{
    public SceneObject prefab = null!;
    public Trap.Data data = null!;
    public UnitState caster = null!;
    public SkillObj skill = null!;

    public static void InitStatic() => throw new NotImplementedException();
}
