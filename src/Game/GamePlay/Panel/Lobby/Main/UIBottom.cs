using Engine.UI;

namespace GamePlay.Panel;

/// <summary>The lobby's tabs. Opened with the feature whose tab is the current one, or with nothing for the lobby itself.</summary>
public sealed class UIBottom : UIPanelBase
{
    static readonly (EFunction Func, Type Screen, Action Open)[] Tabs =
    [
        (EFunction.Store, typeof(UIStore), static () => UIMgr.OpenPanel<UIStore>()),
        (EFunction.Equip, typeof(UIEquip), static () => UIMgr.OpenPanel<UIEquip>()),
        (EFunction.Main, typeof(UIMain), static () => UIMgr.OpenPanel<UIMain>()),
        (EFunction.Weapon, typeof(UIWeapon), static () => UIMgr.OpenPanel<UIWeapon>()),
        (EFunction.Shelter, typeof(UIShelter), static () => UIMgr.OpenPanel<UIShelter>()),
    ];

    /// <summary>In the order of the tabs.</summary>
    [Child("ButtonStore", "ButtonEquip", "ButtonPlay", "ButtonArmory", "ButtonTalent")] UIBottomItem[] itemList = [];
    UIBottomItem curItem = null!;
    EFunction curType;

    public override string PrefabPath => "Main/UIBottom";
    public override EUIGroupType UIGroupType => EUIGroupType.MainBottom;
    public override bool NoPauseOther => true;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new()
    {
        [MessageConst.UIPlayerLvUp] = OnFeaturesChange,
        [MessageConst.NewFunctionUnlock] = OnFeaturesChange,
        [MessageConst.OnBottomMenuChange] = OnBottomMenuChange,
    };

    public override void Awake()
    {
        for (int i = 0; i < Tabs.Length; i++) itemList[i].SetData(Tabs[i].Func, OnClickItem);
    }

    public override void OnOpen(object[] args)
    {
        curType = args is [EFunction type, ..] ? type : EFunction.Main;
        RefreshBtns();
    }

    public override void OnClose() { }

    public override UIRect? GetGuideTarget(int param) => param == GuideConst.BottomShelter ? itemList[^1].RectTrans : base.GetGuideTarget(param);

    /// <summary>Where the icon of a newly opened feature flies.</summary>
    public SceneObject? GetFuncFlyTarget(EFunction func) => Array.Find(itemList, item => item.FuncType == func)?.GetFuncFlyTo();

    public void RefreshBtns()
    {
        foreach (UIBottomItem item in itemList)
        {
            item.SetLock(!FunctionUnlockMgr.Instance.IsUnlock(item.FuncType));
            if (item.FuncType == curType)
            {
                curItem = item;
                item.PlayAnim("Popup", 1);
            }
            else item.PlayAnim(item.IsLock ? "lockidle" : "idle");
        }
    }

    void OnClickItem(UIBottomItem item)
    {
        if (item.FuncType == curType) return;
        if (item.IsLock)
        {
            item.PlayAnim("Lock");
            AudioMgr.Instance.PlaySound("ui_error");
            UITip.Show(FunctionUnlockWrapper.GetUnlockDesc(item.FuncType) is { Length: > 0 } condition ? condition : Utils.GetLanguage("EventNot"));
            return;
        }
        AudioMgr.Instance.PlaySound("ui_switch");
        curType = item.FuncType;
        Array.Find(Tabs, tab => tab.Func == curType).Open();
        foreach ((EFunction func, Type screen, _) in Tabs)
            if (func != curType) ClosePanel(screen);
        item.PlayAnim("Popup");
        curItem.PlayAnim("Popdown");
        curItem = item;
    }

    void OnFeaturesChange(object[] args) => RefreshBtns();

    void OnBottomMenuChange(object[] args)
    {
        if (Array.Find(itemList, item => item.FuncType == (EFunction)args[0]) is { } item) OnClickItem(item);
    }
}
