using System.Globalization;
using ConfigData;
using Engine.Animation;
using Engine.Drawing;
using Engine.UI;

namespace GamePlay.Battle;

/// <summary>Bars the way until the hero has paid for it, watched a video, or opened another block that opens this one as well.</summary>
public abstract partial class MapBlock : BattleBehaviour, ISign
{
    const float CoinSeconds = 0.5f;

    /// <summary>The distance from a block to its price at most: further aside nobody would know to what it belongs.</summary>
    const float SignReach = 4.5f;

    static readonly Color COLOR_UNLOCK_NEED_ENOUGH = new(0.102f, 0.063f, 0.188f);
    static readonly Color COLOR_UNLOCK_NEED_NO_ENOUGH = new(0.769f, 0.173f, 0.337f);

    /// <summary>Lets a key of the player's fly to its lock, and calls back when it is there. False when nobody looks.</summary>
    public static Func<int, Vector2, Action, bool>? KeyFlight { get; set; }

    public int id;

    /// <summary>Plays at every payment.</summary>
    public Animator animCostHint = null!;

    public SceneObject goVideo = null!;

    /// <summary>Fills while the hero waits for the video.</summary>
    public SpriteRenderer spriteVideoLoading = null!;

    // The price: money that is paid bit by bit, or a key. The second picture of each stands on the block itself.
    public SceneObject goCost = null!;
    public SpriteRenderer? imgCostDoor;
    public SpriteRenderer imgCost = null!;
    public Text txtCost = null!;
    public SceneObject goKey = null!;
    public SpriteRenderer? imgKeyDoor;
    public SpriteRenderer imgKey = null!;

    /// <summary>What is there until the block is open.</summary>
    public SceneObject[] unlockHide = [];

    /// <summary>What is there once the block is open.</summary>
    public SceneObject[] unlockShow = [];

    /// <summary>What stops the hero.</summary>
    public SceneObject goBlockPlayer = null!;
    public SceneObject goAreaUnlock = null!;

    protected Block.Data? config;

    /// <summary>Seconds since the last payment.</summary>
    float unlockCD;

    /// <summary>What is still to be paid.</summary>
    int needCount;
    bool isListening;

    public bool IsUnlock { get; private set; }
    public bool IsUnlocking { get; private set; }

    /// <summary>Nothing is paid until the hero has left the area, or has all that is missing.</summary>
    public bool IsUnlockStop { get; private set; }

    public EParamType UnlockType => config?.UnlockType ?? EParamType.None;

    public ESign Kind => ESign.Price;
    public Vector4 Bounds => Picture?.Get<SpriteRenderer>()!.WorldBounds ?? default;

    /// <summary>Says what the block costs. None when it is open.</summary>
    public SceneObject? Picture => goCost.IsActive ? goCost : goKey.IsActive ? goKey : goVideo.IsActive ? goVideo : null;

    bool IsPaid => UnlockType == EParamType.CostMoney;
    int MoneyId => config!.UnlockArg[0];
    bool IsKey => BattleBagManager.IsKeyMoney(MoneyId);
    bool IsSilver => MoneyId == (int)EBattleMoneyId.Silver;

    public static Block.Data? GetBlockConfig(int mapId, int blockId)
    {
        foreach (int key in Block.Keys)
            if (Block.Get(key) is { } row && row.MapId == mapId && row.BlockId == blockId) return row;
        return null;
    }

    /// <summary>The hero has waited long enough: the payment begins, or the question for the video.</summary>
    public void OnUnlockStart(PlayerCharState unit)
    {
        IsUnlocking = true;
        player = unit;
        unlockCD = 0;
        if (UnlockType == EParamType.Video) AskForVideo();
    }

    /// <summary>One step of the payment.</summary>
    public void OnUnlocking(float deltaTime)
    {
        if (IsUnlockStop && (needCount < 1 || player!.bagState.GetMoneyCount(MoneyId) < needCount)) return;
        IsUnlockStop = false;
        // A row without a price opens at once.
        if (config!.UnlockArg.Length < 2)
        {
            Open();
            return;
        }
        unlockCD += deltaTime;
        float interval = Constants.BLOCK_COST_MONEY_ONE_TIME;
        if (unlockCD < interval || needCount < 1) return;
        int held = player!.bagState.GetMoneyCount(MoneyId);
        if (held == 0)
        {
            IsUnlockStop = true;
            Notice.Say(Utils.FormatLanguage("UITipScript5", Utils.GetLanguage(BattleMoney.Get(MoneyId)!.Name!)));
            return;
        }
        AudioMgr.Instance.PlaySound("money1");
        int paid = Math.Min(Math.Min(needCount, (int)(unlockCD / interval)), held);
        unlockCD -= interval * paid;
        needCount -= paid;
        player.bagState.CostMoney(MoneyId, paid);
        animCostHint.Play("run");
        OnPaid();
    }

    /// <summary>The hero has gone. What he has paid stays paid.</summary>
    public void OnUnlockEnd()
    {
        unlockCD = 0;
        IsUnlocking = IsUnlockStop = false;
        ShowVideoProgress(0);
    }

    /// <summary>Opens the block, for good, and all that is linked to it.</summary>
    public void UnlockFinish()
    {
        if (IsUnlock) return;
        IsUnlock = true;
        StopListening();
        if (config!.BlockLinks.Length > 0) MapObj.Instance.UnlockBlockLinks(config.BlockLinks);
        ShowParts();
        MessageCenter.Broadcast(MessageConst.UnlockBlock, [id]);
        if (IsPaid) SDKManager.TriggerInterstitial(InterstitialType.FirstOpenCoinDoor, static _ => { });
        OnUnlocked();
    }

    /// <summary>What the block costs stands aside where it would hide the hero or how he is.</summary>
    public void PlaceSign()
    {
        if (Picture is not { } sign) return;
        Vector4 area = Bounds;
        Vector2 now = sign.Position, home = now with { X = Owner.Position.X };
        Vector4 reach = new(home.X - SignReach, now.Y, home.X + SignReach, now.Y);
        sign.Position = battleManager.data.signs.Move(this, now, home, new(area.Z - area.X, area.W - area.Y), reach);
    }

    public void ShowVideoProgress(float progress) => spriteVideoLoading.FillAmount = progress;

    /// <summary>The block has its row and shows what it is.</summary>
    protected virtual void Init() => RefreshState();

    /// <summary>The way is free.</summary>
    protected virtual void OnUnlocked() => RefreshState();

    /// <summary>Shows the price, and what goes with a closed block.</summary>
    protected virtual void RefreshState()
    {
        bool isLocked = !IsUnlock;
        goVideo.SetActive(isLocked && UnlockType == EParamType.Video);
        goCost.SetActive(isLocked && IsPaid && !IsKey);
        goKey.SetActive(isLocked && IsPaid && IsKey);
        goBlockPlayer.SetActive(isLocked);
        goAreaUnlock.SetActive(isLocked);
    }

    protected override void OnStarted()
    {
        MapObj.Instance.AddMapBlock(this);
        battleManager.data.signs.Add(this);
        ShowVideoProgress(0);
        int mapId = battleManager.data.MapId;
        config = GetBlockConfig(mapId, id);
        if (config == null)
        {
            DLog.LogError($"地图[{mapId}]阻挡[{id}]在表中无法找到");
            goAreaUnlock.SetActive(false);
            return;
        }
        IsUnlock = UnlockType == EParamType.None;
        if (IsPaid) ShowPrice();
        else SDKManager.PreLoadVideoReward(ERewardVideoType.UnlockDoor);
        ShowParts();
        Init();
    }

    protected override void OnDestroyed() => StopListening();

    void ShowPrice()
    {
        needCount = config!.UnlockArg[1];
        (SpriteRenderer picture, SpriteRenderer? onBlock) = IsKey ? (imgKey, imgKeyDoor) : (imgCost, imgCostDoor);
        ResourceManager.Instance.LoadAssetAsync<Sprite>(BattleMoney.Get(MoneyId)!.Icon!, icon =>
        {
            if (!this.Exists()) return;
            picture.Sprite = icon;
            if (onBlock != null) onBlock.Sprite = icon;
        });
        RefreshCostCount(needCount);
        if (!IsSilver) return;
        txtCost.Color = COLOR_UNLOCK_NEED_NO_ENOUGH;
        MessageCenter.Register(MessageConst.RefreshBattleSilver, OnRefreshSliver);
        isListening = true;
    }

    void StopListening()
    {
        if (isListening) MessageCenter.UnRegister(MessageConst.RefreshBattleSilver, OnRefreshSliver);
        isListening = false;
    }

    void OnRefreshSliver(object[] args) => txtCost.Color = (int)args[0] < needCount ? COLOR_UNLOCK_NEED_NO_ENOUGH : COLOR_UNLOCK_NEED_ENOUGH;

    void ShowParts()
    {
        foreach (SceneObject part in unlockHide) part.SetActive(!IsUnlock);
        foreach (SceneObject part in unlockShow) part.SetActive(IsUnlock);
    }

    /// <summary>Coins fly to the price, which sinks as they come in; the last one opens the block.</summary>
    void OnPaid()
    {
        if (needCount < 1)
        {
            IsUnlockStop = true;
            if (IsSilver) CostCoin(Open);
            else if (!IsKey || !player!.isMainPlayer || KeyFlight?.Invoke(MoneyId, imgKey.Owner.Position, Open) != true) Open();
            return;
        }
        if (!IsSilver)
        {
            RefreshCostCount(needCount);
            return;
        }
        int left = needCount;
        bool isOwn = player!.camp == (int)Camp.Player;
        CostCoin(() =>
        {
            if (isOwn) AudioMgr.Instance.Vibrate(EVibrateStrength.Light);
            RefreshCostCount(left);
        });
    }

    void Open()
    {
        UnlockFinish();
        OnUnlockEnd();
    }

    void RefreshCostCount(int count)
    {
        if (!IsKey) txtCost.Content = count.ToString(CultureInfo.InvariantCulture);
    }

    void CostCoin(Action callback)
    {
        BattleMoney.Data silver = BattleMoney.Get((int)EBattleMoneyId.Silver)!;
        MapObj.AddFlyMoney(new()
        {
            iconPath = silver.Icon!,
            fromPos = player!.PointAt(Constants.BATTLE_POINT_MIDDLE_KEY),
            toPos = imgCost.Owner.Position,
            scaleStart = 0.4f,
            scaleEnd = 0.6f,
            rotate = silver.Rotate,
            duration = CoinSeconds,
            callback = callback,
        });
    }
}
