namespace GamePlay.Battle;

public abstract class UnitState
{
    public int Id;
    public int areaIndex;
    public bool isSummon;
    public int camp;
    public bool dead;
    public UnitData data = null!;
    public UnitNumerical unitNumerical = null!;
    public IBagState bagState = null!;
    public UnitLearn unitLearn = null!;
    public List<SkillObj> skills = [];
    public SceneObject prefab = null!;

    /// <summary>A battle begins.</summary>
    public static void InitStatic() => throw new NotImplementedException();

    public bool isMainPlayer => throw new NotImplementedException();
    public SkillObj? GetSkillObj(int skillId) => throw new NotImplementedException();
    public void Learn(int learnId, bool allowLearn) => throw new NotImplementedException();
    public virtual SceneObject? GetSpinePoint(string name) => throw new NotImplementedException();
    public virtual Vector2 GetPosition() => throw new NotImplementedException();
}
