using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>The shelter, cut open: its rooms, who lives in them, and what they have earned.</summary>
public sealed class UIShelter : UIPanelBase
{
    /// <summary>Seconds until the shelter looks for rooms that are ready: the rooms themselves hear of it first.</summary>
    const float FinishDelay = 0.01f;
    const int RoomsPerFloor = 2;

    /// <summary>In the order of their ids.</summary>
    readonly List<UIShelterRoom> ShelterRooms = [];

    /// <summary>Whom the player has brought home, and who has no room yet.</summary>
    readonly Queue<Survivor.Data> newcomers = new();

    [Child] UITop goTop = null!;
    [Child] UIShelterConditionReward goSCR = null!;
    [Child] SceneObject ShelterRoot = null!;
    [Child("elevator0", "elevator1", "elevator2")] UIShelterElevator[] elevators = [];

    /// <summary>Rooms that have become ready open one after the other.</summary>
    bool isFinishAniming;

    public override string PrefabPath => "Shelter/UIShelter";
    public override EUIGroupType UIGroupType => EUIGroupType.Bottom;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new() { [MessageConst.ShelterUpgradeTimeFinish] = OnUpgradeTimeFinish };

    public override void Awake()
    {
        UIShelterRoom.InitStatic();
        ShelterRooms.Clear();
        newcomers.Clear();
        foreach (int id in Survivor.Keys.Where(IsRescued).OrderBy(static _ => Dice.Looks.Int(0, int.MaxValue))) newcomers.Enqueue(Survivor.Get(id)!);
        foreach (SceneObject place in ShelterRoot.Children)
        {
            UIShelterRoom room = BindItem<UIShelterRoom>(place);
            room.Init(ShelterRooms.Count + 1, this, elevators[ShelterRooms.Count / RoomsPerFloor]);
            ShelterRooms.Add(room);
        }
        MoveIn();
    }

    public override void OnOpen(object[] args)
    {
        // In a finished house nobody is waited for any more.
        bool needsPeople = !Shelter.Keys.All(ShelterManager.Instance.CheckLvMax);
        goTop.Init([MoneyType.Gem, MoneyType.Gold, .. needsPeople ? (MoneyType[])[MoneyType.Survivor] : []]);
        goSCR.Refresh();
        foreach (UIShelterRoom room in ShelterRooms)
            if (ShelterManager.Instance.HasShelterUpgradeWaitTime(room.ID) && ShelterManager.Instance.IsShelterUpgradeTimeFinish(room.ID))
                room.OnWaitUpgradeFinish();
        isFinishAniming = true;
        FinishNextUpgrade();
    }

    public override void OnClose() => UIShelterRoom.ClearStatic();

    public override UIRect? GetGuideTarget(int param) => param == GuideConst.ShelterRoom1 ? ShelterRooms[0].BtnRect : base.GetGuideTarget(param);

    public void FinishNextUpgrade()
    {
        if (ShelterRooms.Find(static room => room.IsWaitUpgradeFinish) is { } next) next.FinishUpgrade();
        else isFinishAniming = false;
    }

    /// <summary>Each newcomer takes the emptiest room that has a place for him, so that the house fills with each rescue.</summary>
    public void MoveIn()
    {
        while (newcomers.Count > 0 && ShelterRooms.FindAll(static room => room.HasPlace).MinBy(static room => room.Refugees) is { } room)
            room.MoveIn(newcomers.Dequeue());
    }

    /// <summary>Any other room that is open; null when there is none.</summary>
    public UIShelterRoom? GetUnlockRoom(UIShelterRoom ignoreRoom) => AnyOf(ShelterRooms.FindAll(room => room.IsUnlock && room != ignoreRoom));

    /// <summary>Another open room at the same lift, or the room itself.</summary>
    public UIShelterRoom GetSameFloorRoom(UIShelterRoom fromRoom) =>
        AnyOf(ShelterRooms.FindAll(room => room.IsUnlock && room != fromRoom && room.goElevator == fromRoom.goElevator)) ?? fromRoom;

    void OnUpgradeTimeFinish(object[] args)
    {
        if (isFinishAniming) return;
        isFinishAniming = true;
        StartSingleTimer(FinishDelay, FinishNextUpgrade);
    }

    /// <summary>Whoever was met in the very first battle is in no album, but came home as well.</summary>
    static bool IsRescued(int id) => Survivor.Get(id)!.ChapterId == 0 || SurvivorManager.Instance.SurvivorClaimDic.ContainsKey(id);

    static UIShelterRoom? AnyOf(List<UIShelterRoom> rooms) => rooms.Count == 0 ? null : rooms[Dice.Looks.Int(0, rooms.Count)];
}
