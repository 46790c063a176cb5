using ConfigData;
using Engine.Animation;

namespace GamePlay.Battle;

/// <summary>A door that opens once all the things have been brought that it shows. What comes out may be worth them, or a boss.</summary>
public sealed class MapHandIn : BattleBehaviour
{
    /// <summary>Seconds until the door moves, in which one sees the last tick.</summary>
    const float DoorDelay = 0.3f;

    /// <summary>The distance from the middle of one slot to that of the next.</summary>
    const float SlotDistance = 1.3f;

    public SceneObject goNeedRoot = null!;

    /// <summary>Shows side by side what is needed.</summary>
    public UIItemGroup goItemGroup = null!;

    /// <summary>Tells of the boss while there is still a choice.</summary>
    public SceneObject goWarning = null!;
    public Animator animDoor = null!;
    public AnimEventRelease animEvent = null!;

    /// <summary>Where the camera looks when something is brought.</summary>
    public SceneObject transCameraTarget = null!;

    readonly List<MapHandInItem> itemList = [];

    /// <summary>The character who may wait behind the door.</summary>
    int charId;
    Action<bool>? waiting;
    bool isBossAwaited;

    public bool IsFinish { get; private set; }

    /// <summary>The next thing that is brought lets a boss out.</summary>
    public bool IsBossNext => IsBoss && itemList.Count(static item => !item.IsFinish) == 1;

    bool IsBoss => Character.Get(charId) is { EnemyType: EEnemyType.Boss };

    public void SetMoneyIds(int[]? moneyIds, int charId)
    {
        this.charId = charId;
        if (moneyIds is not { Length: > 0 })
        {
            animDoor.Play("idle1");
            goNeedRoot.SetActive(false);
            return;
        }
        for (int i = 0; i < moneyIds.Length; i++)
        {
            MapHandInItem item = goItemGroup.AddItem().Get<MapHandInItem>()!;
            item.Owner.LocalPosition = new((i - (moneyIds.Length - 1) * 0.5f) * SlotDistance, 0);
            item.SetMoneyId(moneyIds[i]);
            itemList.Add(item);
        }
        goWarning.SetActive(IsBossNext);
    }

    public bool IsMoneyWaitHandIn(int moneyId) => itemList.Exists(item => item.MoneyId == moneyId && !item.IsFinish);

    /// <summary>Ticks off the thing wherever it is asked for.</summary>
    /// <param name="moneyId">What was brought.</param>
    /// <param name="callback">The player may go on. True: he has had a long look already.</param>
    public void HandInMoney(int moneyId, Action<bool> callback)
    {
        foreach (MapHandInItem item in itemList)
            if (item.MoneyId == moneyId) item.OnHandIn();
        goWarning.SetActive(IsBossNext);
        AudioMgr.Instance.PlaySound("task_done");
        IsFinish = itemList.TrueForAll(static item => item.IsFinish);
        if (!IsFinish)
        {
            callback(false);
            return;
        }
        waiting = callback;
        TimerMgr.Instance.AddSingleTimer(DoorDelay, OpenDoor, "MapHandIn");
    }

    /// <summary>The player has seen who came out.</summary>
    public void OnBossSeen()
    {
        if (isBossAwaited) GoOn(true);
    }

    void OpenDoor()
    {
        if (!this.Exists()) return;
        goNeedRoot.SetActive(false);
        animEvent.SetOnEvent("born", OnDoorOpen);
        animDoor.Play("idle2");
        AudioMgr.Instance.PlaySound("door_open");
    }

    void OnDoorOpen()
    {
        bool isBoss = IsBoss;
        isBossAwaited = isBoss;
        if (!isBoss) GoOn(false);
        MessageCenter.Broadcast(MessageConst.HandInFinish, MessageCenter.NoArgs);
        // Without a place to come out he never comes: nobody would let the battle go on.
        if (isBoss && !battleManager.units.HasChar(charId)) GoOn(false);
    }

    void GoOn(bool noWait)
    {
        Action<bool>? callback = waiting;
        waiting = null;
        callback?.Invoke(noWait);
    }
}
