using Engine.UI;

namespace GamePlay.Panel;

/// <summary>The lobby's way into a feature: hidden as long as there is nothing to see, with a lock and a tip as long as it is locked.</summary>
public class UIMainBtn : UIItemBase
{
    protected static FunctionUnlockMgr unlockMgr = null!;
    protected static PurchaseManager purchaseManager = null!;
    protected static ChapterManager chapterManager = null!;
    protected static PowerManager powerManager = null!;

    [Child] protected SceneObject? go_lock = null, go_unlock = null;
    [Child] protected Text txtBtn1 = null!;
    [Child] SceneObject goRed = null!;
    [Child("goFlyTo")] SceneObject transFlyTo = null!;
    Action? onClick;

    public EFunction FuncType { get; set; }

    /// <summary>The features are this lobby's: an account change brings new managers.</summary>
    public static void InitStatic() => (unlockMgr, purchaseManager, chapterManager, powerManager) =
        (FunctionUnlockMgr.Instance, PurchaseManager.Instance, ChapterManager.Instance, PowerManager.Instance);

    public override void Awake()
    {
        uiObj!.Get<MButton>()!.Clicked = () => OnClickItem();
    }

    public void Init(EFunction funcType, Action? onClick = null)
    {
        (FuncType, this.onClick) = (funcType, onClick);
        Refresh();
        BindRed(funcType, goRed);
    }

    public override void Refresh()
    {
        bool hasMore = OtherCondition(FuncType), isOpen = unlockMgr.IsUnlock(FuncType) && hasMore;
        SetActive(unlockMgr.IsShow(FuncType) && hasMore);
        go_lock?.SetActive(!isOpen);
        go_unlock?.SetActive(isOpen);
    }

    public static bool OtherCondition(EFunction funcType) => FunctionUnlockWrapper.CheckOtherCondition(funcType);

    /// <summary>Where the icon of the feature flies when it opens.</summary>
    public SceneObject GetFlyTo() => transFlyTo;

    public virtual void OnClickItem()
    {
        if (unlockMgr.IsUnlock(FuncType))
        {
            onClick?.Invoke();
            return;
        }
        DLog.Log("未解锁");
        unlockMgr.UnlockTips(FuncType);
    }

    /// <summary>Shows a line of text below the icon, as long as the button shows itself.</summary>
    protected void ShowText(string text)
    {
        txtBtn1.Owner.SetActive(activeSelf);
        if (activeSelf) txtBtn1.Content = text;
    }
}
