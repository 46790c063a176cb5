namespace FrameWork;

/// <summary>
/// The dots that say "something waits here". A feature is red when its own check says so or when a feature below it in the tree
/// is red, so a dot on a main button stands for everything behind it. Nothing waits behind a lock.
/// </summary>
public sealed class RedDotMgr : SingletonMgr<RedDotMgr, SaveRedDotData>, IBaseMgr
{
    static readonly (EFunction Child, EFunction Parent)[] Tree =
    [
        (EFunction.Patrol, EFunction.Main), (EFunction.Survivor, EFunction.Main), (EFunction.ChapterChest, EFunction.Main),
        (EFunction.WeaponSupply, EFunction.Main), (EFunction.PetLottery, EFunction.Main), (EFunction.CustomFund, EFunction.Main),
        (EFunction.PartLvUp, EFunction.Equip), (EFunction.StoneMerge, EFunction.Equip), (EFunction.StoneUp, EFunction.Equip),
        (EFunction.Skin, EFunction.Equip), (EFunction.Pet, EFunction.Equip),
        (EFunction.StoreResource, EFunction.Store), (EFunction.StoreDailyOffer, EFunction.Store), (EFunction.StorePack, EFunction.Store),
        (EFunction.StoreEveryDay, EFunction.StorePack), (EFunction.StoreEveryWeek, EFunction.StorePack), (EFunction.StoreEveryMonth, EFunction.StorePack),
        (EFunction.DailyTask, EFunction.Main),
        (EFunction.LevelPassChapter, EFunction.LevelPass), (EFunction.LevelPassPlayerLv, EFunction.LevelPass), (EFunction.LevelPassPower, EFunction.LevelPass),
        (EFunction.PetLotteryPass, EFunction.PetLottery), (EFunction.PetLotteryGift, EFunction.PetLottery),
        (EFunction.PetLotteryTask, EFunction.PetLottery), (EFunction.PetLotteryShop, EFunction.PetLottery),
        (EFunction.LevelPass, EFunction.Main), (EFunction.WeaponSkin, EFunction.Weapon), (EFunction.VipCard, EFunction.Main),
        (EFunction.ShelterConditionReward, EFunction.Shelter), (EFunction.DiceGame, EFunction.Main),
        (EFunction.DiceTask, EFunction.DiceGame), (EFunction.DiceGift, EFunction.DiceGame), (EFunction.DiceShop, EFunction.DiceGame), (EFunction.DiceFund, EFunction.DiceGame),
        (EFunction.FestivalActivity, EFunction.Main), (EFunction.PVPFund, EFunction.PVP), (EFunction.PVP, EFunction.Main),
    ];

    readonly Dictionary<EFunction, RedDotRef> funcRedDic = [];
    readonly OrderedDictionary<EFunction, Func<bool>> funcCheckDic = [];
    readonly Dictionary<EFunction, bool> funcTreeStateDic = [];
    readonly Dictionary<EFunction, bool> funcSelfStateDic = [];
    readonly List<(EFunction FuncType, int MessageKey, GlobalReceiver Receiver)> messageRefreshList = [];
    bool isInited;

    /// <summary>A feature's place in the tree, with the dots that show its state.</summary>
    public sealed class RedDotRef(EFunction funcType)
    {
        public readonly List<SceneObject> goRedList = [];
        public readonly List<EFunction> childList = [];
        public readonly EFunction funcType = funcType;
        public EFunction parentType;
    }

    public void Init()
    {
        if (isInited) return;
        foreach ((EFunction child, EFunction parent) in Tree) BindParent(child, parent);
        isInited = true;
        RefreshAll(MessageCenter.NoArgs);
        MessageCenter.Register(MessageConst.NewFunctionUnlock, RefreshAll);
    }

    /// <summary>The function that says whether something waits at a feature.</summary>
    public void SetCheckFunc(EFunction funcType, Func<bool> checkFunc)
    {
        funcCheckDic[funcType] = checkFunc;
        if (isInited) Refresh(funcType);
    }

    /// <summary>Looks at a feature again whenever a message arrives.</summary>
    public void SetMessage(EFunction funcType, int messageKey)
    {
        if (messageRefreshList.Exists(one => one.FuncType == funcType && one.MessageKey == messageKey)) return;
        void Receive(object[] args) => Refresh(funcType);
        MessageCenter.Register(messageKey, Receive);
        messageRefreshList.Add((funcType, messageKey, Receive));
    }

    public void BindRed(EFunction funcType, SceneObject? goRed)
    {
        RedDotRef node = NodeOf(funcType);
        if (goRed == null) return;
        node.goRedList.Add(goRed);
        goRed.SetActive(IsRed(funcType));
    }

    public void UnBindRed(EFunction funcType, SceneObject? goRed)
    {
        if (goRed != null && funcRedDic.TryGetValue(funcType, out RedDotRef? node)) node.goRedList.Remove(goRed);
    }

    public bool IsRed(EFunction funcType) => funcTreeStateDic.GetValueOrDefault(funcType);

    /// <summary>Asks one feature, and passes the answer up to its root.</summary>
    public void Refresh(EFunction funcType)
    {
        funcSelfStateDic[funcType] = funcCheckDic.TryGetValue(funcType, out Func<bool>? check)
            && FunctionUnlockMgr.Instance.IsUnlock(funcType) && Guarded(check, funcType);
        for (EFunction current = funcType; ;)
        {
            funcRedDic.TryGetValue(current, out RedDotRef? node);
            bool isRed = FunctionUnlockMgr.Instance.IsUnlock(current) && (funcSelfStateDic.GetValueOrDefault(current) || node != null && AnyChildIsRed(node));
            funcTreeStateDic[current] = isRed;
            if (node == null) return;
            Show(node, isRed);
            if (node.parentType == EFunction.None || !funcRedDic.ContainsKey(node.parentType)) return;
            current = node.parentType;
        }
    }

    public void RefreshAll(object[] _)
    {
        for (int i = 0; i < funcCheckDic.Count; i++) Refresh(funcCheckDic.GetAt(i).Key);
    }

    public void BindParent(EFunction childType, EFunction parentType)
    {
        NodeOf(childType).parentType = parentType;
        NodeOf(parentType).childList.Add(childType);
        Refresh(childType);
    }

    /// <summary>Writes the whole tree to the log, for the developers' panel.</summary>
    public void DebugShowAllInfo()
    {
        string line = new('-', 59);
        System.Text.StringBuilder text = new();
        foreach (RedDotRef node in funcRedDic.Values)
        {
            text.Append(line).Append('\n').Append($"类型[{node.funcType}][{IsRed(node.funcType)}]    父级类型[{node.parentType}]\n");
            foreach (EFunction child in node.childList) text.Append($"    子级类型[{child}][{IsRed(child)}]\n");
        }
        DLog.LogError(text.Append(line));
    }

    public void Destroy()
    {
        isInited = false;
        funcRedDic.Clear();
        funcCheckDic.Clear();
        funcTreeStateDic.Clear();
        funcSelfStateDic.Clear();
        MessageCenter.UnRegister(MessageConst.NewFunctionUnlock, RefreshAll);
        foreach ((_, int messageKey, GlobalReceiver receiver) in messageRefreshList) MessageCenter.UnRegister(messageKey, receiver);
        messageRefreshList.Clear();
    }

    bool AnyChildIsRed(RedDotRef node)
    {
        foreach (EFunction child in node.childList)
            if (IsRed(child)) return true;
        return false;
    }

    /// <summary>Dots are refreshed in the middle of payments: a check that throws must not stop those.</summary>
    static bool Guarded(Func<bool> check, EFunction funcType)
    {
        try { return check(); }
        catch (Exception exception)
        {
            Log.Exception(exception, funcType);
            return false;
        }
    }

    static void Show(RedDotRef node, bool isRed)
    {
        node.goRedList.RemoveAll(static goRed => !goRed.Exists());
        foreach (SceneObject goRed in node.goRedList) goRed.SetActive(isRed);
    }

    RedDotRef NodeOf(EFunction funcType)
    {
        if (!funcRedDic.TryGetValue(funcType, out RedDotRef? node)) funcRedDic[funcType] = node = new(funcType);
        return node;
    }
}
