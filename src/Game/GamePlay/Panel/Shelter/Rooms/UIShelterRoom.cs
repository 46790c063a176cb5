/*
 * Draws a shelter room from ShelterManager's state and keeps it in step with upgrade, level and
 * money messages. RefreshUI hides the changing parts and then shows those for one of three cases:
 * locked, under construction, or open. When a countdown ends, OnWaitUpgradeFinish holds the room
 * back; FinishUpgrade then reports to the manager and starts the closing animation, after which
 * UIShelterRoomTime calls OnFinishUpgradeAnim, which redraws the room and lets the panel go on to
 * the next. InitStatic has to run before Init, or nothing is drawn.
 */
using System.Globalization;
using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>One room: its level, what keeps it shut, how its works go on, and who lives there.</summary>
public sealed class UIShelterRoom : UIItemBase
{
    const int MostRefugees = 5;
    const float OutputInterval = 10;

    /// <summary>Unset while the shelter is closed: whatever comes late then changes nothing.</summary>
    static ShelterManager? shelterManager;

    /// <summary>
    /// Those who moved in here. Someone who walks off to another room stays in this list, so it
    /// counts residents, not who is present, and Destroy releases them from here.
    /// </summary>
    readonly List<SceneObject> refugees = [];
    [Child] Text txtTips = null!, txtLv = null!;
    [Child] SceneObject goLock = null!, imgLock = null!, goLv = null!, goUp = null!;
    [Child("goOutput")] UIShelterRoomOutput output = null!;
    [Child] UIShelterRoomTime goTime = null!;
    UIShelter panel = null!;
    Timer? timerOutput;

    /// <summary>The countdown shows.</summary>
    bool isWaitTime;

    public int ID { get; private set; }
    public bool IsUnlock { get; private set; }

    /// <summary>The works are done, and the room waits for its turn to open, or opens.</summary>
    public bool IsWaitUpgradeFinish { get; private set; }

    /// <summary>Where people walk.</summary>
    [Child] public UIRect imgRoad { get; private set; } = null!;
    [Child] MButton btnSelf = null!;

    public int Refugees => refugees.Count;
    public bool HasPlace => shelterManager != null && refugees.Count < Math.Min(shelterManager.GetShelterSurvivorNum(ID), MostRefugees);

    /// <summary>The lift of the floor.</summary>
    public UIShelterElevator goElevator { get; private set; } = null!;
    public UIRect BtnRect => btnSelf.Rect;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new()
    {
        [MessageConst.RefreshShelterUpgradeTime] = OnUpgrade,
        [MessageConst.ShelterUpgradeTimeFinish] = OnUpgrade,
        [MessageConst.UIShelterUpgradeFinish] = OnUpgrade,
        [MessageConst.ShelterUpgradeTimeReduce] = OnTimeReduce,
        [MessageConst.UIPlayerLvUp] = OnChange,
        [MessageConst.MoneyChanged] = OnChange,
    };

    public static void InitStatic() => shelterManager = ShelterManager.Instance;
    public static void ClearStatic() => shelterManager = null;

    public override void Awake()
    {
        BindClick(btnSelf, OnClickRoom);
    }

    public void Init(int id, UIShelter panel, UIShelterElevator elevator)
    {
        (ID, this.panel, goElevator) = (id, panel, elevator);
        // Rooms that share a lift overwrite each other here: the last one set runs the lift's
        // timers.
        elevator.SetRoom(this);
        RefreshUI();
    }

    public void RefreshUI()
    {
        // A finished room keeps its scaffold until its turn: without this return, a money or level
        // message would take it away.
        if (shelterManager == null || IsWaitUpgradeFinish) return;
        HideAll();
        int level = shelterManager.GetShelterLv(ID);
        Utils.SetLang(txtLv, "UIFacilityItemScript1", level.ToString(CultureInfo.InvariantCulture));
        IsUnlock = ShelterManager.IsRoomUnlock(ID);
        if (!IsUnlock)
        {
            goLock.SetActive(true);
            // Only when the room before it is open does a locked room tell the level it needs;
            // otherwise it shows the lock picture.
            bool isNext = ShelterManager.IsRoomUnlock(Shelter.Get(ID)!.PreId);
            imgLock.SetActive(!isNext);
            txtTips.Owner.SetActive(isNext);
            Utils.SetLang(txtTips, "Z_Unlocks", ShelterUnlock.RequireLv(ID, level).ToString(CultureInfo.InvariantCulture));
            return;
        }
        RefreshOutput();
        // The output is looked up again every 10 seconds. HideAll has stopped the previous loop,
        // which keeps repeated refreshes from piling up timers.
        timerOutput = StartLoopTimer(OutputInterval, RefreshOutput);
        isWaitTime = !shelterManager.CheckLvMax(ID) && shelterManager.HasShelterUpgradeWaitTime(ID);
        if (isWaitTime)
        {
            // Switching on comes first, because UIShelterRoomTime.SetActive removes the countdown
            // and scaffold that SetData creates.
            goTime.SetActive(true);
            goTime.SetData(ID, this);
            return;
        }
        bool canRise = !shelterManager.CheckLvMax(ID) && shelterManager.CanUpgradeByPlayerLv(ID);
        // At level 0 the level shows only if the player's level allows a rise.
        goLv.SetActive(level > 0 || canRise);
        goUp.SetActive(canRise && MoneyManager.Instance.CheckMoney(shelterManager.GetShelterUpgradeNeedMoney(ID)));
    }

    public void MoveIn(Survivor.Data who)
    {
        if (PoolManager.Get(GameManager.LobbyPool[Dice.Looks.Int(0, GameManager.LobbyPool.Count)], EPoolType.Main) is not { } refugee) return;
        refugee.SetParent(imgRoad.Owner, false);
        refugee.LocalPosition = Vector2.Zero;
        refugee.GetOrAdd<UIShelterRefugee>().Init(this, who);
        refugees.Add(refugee);
    }

    public void OnWaitUpgradeFinish()
    {
        // Has to precede the scaffold, which HideAll would otherwise take away through
        // goTime.SetActive.
        HideAll();
        IsWaitUpgradeFinish = true;
        goTime.OnWaitUpgradeFinish(ID, this);
    }

    public void FinishUpgrade()
    {
        if (shelterManager == null) return;
        // IsWaitUpgradeFinish stays true here, so messages about this upgrade can't redraw the
        // room while the animation plays.
        shelterManager.ShelterUpgradeFinish(ID);
        goTime.OnFinishUpgrade();
    }

    public void OnFinishUpgradeAnim()
    {
        // Cleared first, or RefreshUI would return at once.
        IsWaitUpgradeFinish = false;
        RefreshUI();
        panel.MoveIn();
        panel.FinishNextUpgrade();
    }

    public UIShelterRoom? GetOtherRoom() => panel.GetUnlockRoom(this);
    public UIShelterRoom GetSameFloorRoom() => panel.GetSameFloorRoom(this);

    public void OnClickRoom()
    {
        DLog.LogFormat("click {0}", ID);
        if (shelterManager != null && ShelterManager.IsRoomUnlock(ID) && !IsWaitUpgradeFinish) OpenPanel<UIShelterInfo>(ID);
    }

    public override void Destroy()
    {
        foreach (SceneObject refugee in refugees)
        {
            PoolManager.Release(refugee);
            refugee.Get<UIShelterRefugee>()!.MoveOut();
        }
        refugees.Clear();
    }

    void HideAll()
    {
        StopTimer(timerOutput);
        timerOutput = null;
        isWaitTime = false;
        foreach (SceneObject part in (ReadOnlySpan<SceneObject>)[txtTips.Owner, imgLock, goLock, output.ItemObj!, goUp, goLv]) part.SetActive(false);
        goTime.SetActive(false);
    }

    void RefreshOutput()
    {
        if (shelterManager == null) return;
        bool hasOutput = shelterManager.GetShelterRoomCanRewardNum(ID) > 0;
        if (hasOutput) output.SetData(shelterManager.GetShelterCurUnlockConfig(ID)!);
        output.SetActive(hasOutput);
    }

    void OnUpgrade(object[] args)
    {
        if (args is not [int id] || id != ID || IsWaitUpgradeFinish) return;
        // A message while the countdown shows is taken as its end; otherwise the room is redrawn
        // and the panel is asked to move people in.
        if (isWaitTime)
        {
            OnWaitUpgradeFinish();
            return;
        }
        RefreshUI();
        panel.MoveIn();
    }

    void OnTimeReduce(object[] args)
    {
        // The redraw reads the remaining time again and starts the countdown afresh from it.
        if (args is [int id] && id == ID) RefreshUI();
    }

    void OnChange(object[] args) => RefreshUI();
}
