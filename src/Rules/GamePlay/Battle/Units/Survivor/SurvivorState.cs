using ConfigData;

namespace GamePlay.Battle;

/// <summary>A survivor as a unit. His place on the map, and his body, are the <see cref="MapSurvivor"/>'s.</summary>
[Char("SurvivorState")]
public class SurvivorState : CharState
{
    protected MapSurvivor mapSurvivor = null!;

    /// <summary>The survivor's place while he waits for the hero or for the ship, or goes along with the hero: in reach of his hands.</summary>
    public Companion companion { get; private set; } = null!;

    public override bool CanTriggerMapPoint => false;
    public override float Radius => 0;
    public override Vector2 Offset => new(0, GetScale());

    /// <summary>The survivor stands at the landing place.</summary>
    public bool IsAtShip => mapSurvivor.IsRescued;

    public bool IsWalking => mapSurvivor.IsMoving;

    /// <summary>Somebody has freed the survivor: the ship takes him along, however far he has come.</summary>
    public bool CanBoard => mapSurvivor.IsFree;

    public virtual void Init(MapSurvivor mapSurvivor, int charId)
    {
        this.mapSurvivor = mapSurvivor;
        prefab = mapSurvivor.Owner;
        characterData = Character.Get(charId)!;
        camp = (int)Camp.Player;
        race = characterData.Race;
        BattleManager.propertyManager.InitPlayer(Id, charId);
        spineAnim = mapSurvivor.skeleton;
        roadDirTileMap = MapObj.Instance.roadDirTileMap;
        companion = new(this, PlayerCharState.ArmLength) { IsAway = false };
        SetName();
        data = BattleManager.data.AddPlayerUnitData(Id, characterData, this);
        MessageCenter.Register(MessageConst.StartExtraction, OnStartExtraction);
    }

    public virtual void OnRescued() => mapSurvivor.CalcDrop();

    public virtual void OnRewardAnimFinish() => mapSurvivor.ToExtraction();

    /// <summary>Called when the survivor has come to where he wanted to go.</summary>
    public virtual void OnMoveEnd()
    {
        if (!mapSurvivor.IsFree || IsAtShip) StartIdle();
    }

    /// <summary>Lets the survivor come out, and look at a hero who is busy here and would hide him.</summary>
    public void Meet(PlayerCharState hero)
    {
        if (!StepOut(hero)) TurnTo(hero.GetPosition());
    }

    /// <summary>Lets a survivor who waits for the ship step out of a hero who has settled, and would hide him.</summary>
    public void MakeRoom(PlayerCharState hero)
    {
        if (hero.HasSettled && !skills.Exists(static skill => skill.isFire)) StepOut(hero);
    }

    /// <summary>Called when the survivor stands at the landing place.</summary>
    public void OnSurvivorArriveExtraction()
    {
        companion.IsAway = false;
        if (BattleManager.data.isWaitExtraction) LearnExtractionSkills();
    }

    public override void StartIdle() => ShowRest(mapSurvivor.IsFree ? "idle2" : "idle1");

    public override void ReCalcChaProp() => chaProp = new(Prop);

    public override void SetFaceSide(EFaceSide faceSide)
    {
        this.faceSide = faceSide;
        mapSurvivor.SetFaceSide(faceSide);
    }

    public override bool IsAtkIgnore() => true;

    public override SceneObject? GetSpinePoint(string name) => mapSurvivor.transAtkPos;

    public override void OnRelease()
    {
        MessageCenter.UnRegister(MessageConst.StartExtraction, OnStartExtraction);
        base.OnRelease();
    }

    bool StepOut(PlayerCharState hero)
    {
        if (companion.StepOut(hero) is not { } spot || !mapSurvivor.MoveToPos(spot)) return false;
        SetSpineAnim(0, "run", true);
        return true;
    }

    void OnStartExtraction(object[] args)
    {
        if (IsAtShip) LearnExtractionSkills();
    }

    /// <summary>Lets the survivor fight, if the shelter has taught that.</summary>
    void LearnExtractionSkills()
    {
        if (unitNumerical.SurvivorAtkDelta <= 0) return;
        foreach (int key in BattleManager.propertyManager.GetCharacterProp(Id)!.Skills) LearnSkill(key);
    }
}
