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
    public Engine.Physics.Collider? collider;
    public ChaResource resource;
    public EUnitState curState;

    /// <summary>The most that <see cref="resource"/> can be.</summary>
    public ChaResource chaProp;

    /// <summary>A battle begins.</summary>
    public static void InitStatic() => throw new NotImplementedException();

    public bool isMainPlayer => throw new NotImplementedException();
    public SkillObj? GetSkillObj(int skillId) => throw new NotImplementedException();
    public void Learn(int learnId, bool allowLearn) => throw new NotImplementedException();
    public virtual SceneObject? GetSpinePoint(string name) => throw new NotImplementedException();
    public virtual Vector2 GetPosition() => throw new NotImplementedException();
    public virtual void SetPosition(Vector2 position) => throw new NotImplementedException();
    public virtual bool CanTriggerMapPoint => false;
    public virtual float RealSpeed => throw new NotImplementedException();
    public ConfigData.CharacterProperty.Data Prop { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public bool IsHpMax() => throw new NotImplementedException();
    public virtual void ModResource(ChaResource value) => throw new NotImplementedException();
    public void SetSpineAnim(int track, string name, bool loop, float mixDuration = 0, float speed = 1, float trackTime = 0) => throw new NotImplementedException();
    public float GetSpineAnimLength(string animName) => throw new NotImplementedException();
}
