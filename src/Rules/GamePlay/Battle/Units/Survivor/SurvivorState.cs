using ConfigData;

namespace GamePlay.Battle;

/// <summary>A survivor as a unit. His place on the map, and his body, are the <see cref="MapSurvivor"/>'s.</summary>
[Char("SurvivorState")]
public class SurvivorState : CharState
{
    /// <summary>So far beside the hero he stands, and beside a vehicle.</summary>
    const float Aside = 1.7f, AsideOfVehicle = 2.8f;

    /// <summary>He needn't stand quite there.</summary>
    protected const float Tolerance = 0.2f;

    protected MapSurvivor mapSurvivor = null!;

    public override bool CanTriggerMapPoint => false;
    public override float Radius => 0;
    public override Vector2 Offset => new(0, GetScale());

    /// <summary>He stands at the landing place.</summary>
    public bool IsAtShip => mapSurvivor.IsRescued;

    /// <summary>Somebody has freed him: the ship takes him along, however far he has come.</summary>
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
        SetName();
        data = BattleManager.data.AddPlayerUnitData(Id, characterData, this);
        MessageCenter.Register(MessageConst.StartExtraction, OnStartExtraction);
    }

    public virtual void OnRescued() => mapSurvivor.CalcDrop();

    public virtual void OnRewardAnimFinish() => mapSurvivor.ToExtraction();

    /// <summary>He has come to where he wanted to go.</summary>
    public virtual void OnMoveEnd()
    {
        if (!mapSurvivor.IsFree) SetSpineAnim(0, "idle1", true);
    }

    /// <summary>Somebody who frees him must not hide him: he comes out, and looks at him.</summary>
    public void Meet(PlayerCharState hero)
    {
        Vector2 place = FindPlaceBeside(hero);
        if (IsHiddenBy(hero) && place != hero.GetPosition() && mapSurvivor.MoveToPos(place))
        {
            SetSpineAnim(0, "run", true);
            return;
        }
        SetFaceSide(hero.GetPosition().X < GetPosition().X ? EFaceSide.Left : EFaceSide.Right);
    }

    /// <summary>He stands at the landing place.</summary>
    public void OnSurvivorArriveExtraction()
    {
        if (BattleManager.data.isWaitExtraction) LearnExtractionSkills();
    }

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

    /// <summary>Where one sees him beside a hero: on his own side, if there is room.</summary>
    protected Vector2 FindPlaceBeside(PlayerCharState hero)
    {
        Vector2 middle = hero.GetPosition();
        float aside = MathF.CopySign(ReachOf(hero), GetPosition().X - middle.X);
        Vector2 place = FindPlaceAtSide(middle, aside);
        return IsSurvivorAt(place) && FindPlaceBeside(middle, -aside) is var other && other != middle && !IsSurvivorAt(other) ? other : place;
    }

    protected bool IsHiddenBy(PlayerCharState hero) => MathF.Abs(GetPosition().X - hero.GetPosition().X) < ReachOf(hero) - Tolerance;

    protected static float ReachOf(PlayerCharState hero) => hero.isInVehicle ? AsideOfVehicle : Aside;

    void OnStartExtraction(object[] args)
    {
        if (IsAtShip) LearnExtractionSkills();
    }

    /// <summary>The shelter may have taught the survivors to fight.</summary>
    void LearnExtractionSkills()
    {
        if (unitNumerical.SurvivorAtkDelta <= 0) return;
        foreach (int key in BattleManager.propertyManager.GetCharacterProp(Id)!.Skills) LearnSkill(key);
    }
}
