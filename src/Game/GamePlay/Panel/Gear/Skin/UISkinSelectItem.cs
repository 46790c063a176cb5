using ConfigData;

namespace GamePlay.Panel;

/// <summary>An outfit in the row.</summary>
public sealed class UISkinSelectItem : UILookItem
{
    static AccountManager? accountManager;

    int skinId;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new() { [MessageConst.UISkinSelectItemSelect] = OnChosen };

    public static void InitStatic() => accountManager = AccountManager.Instance;
    public static void ClearState() => accountManager = null;

    public void SetData(int skinId, bool isShown)
    {
        this.skinId = skinId;
        goSelect.SetActive(isShown);
        if (SkinSuit.Get(skinId) is not { } row) return;
        Show(row.Icon, row.Quality);
        Refresh();
    }

    public override void Refresh()
    {
        if (accountManager == null) return;
        goLock.SetActive(!accountManager.CheckSkinUnlock(skinId));
        goRed.SetActive(accountManager.CheckSkinWaitUnlock(skinId) || accountManager.CheckSkinUpgrade(skinId));
    }

    public override void OnSelect()
    {
        AudioMgr.Instance.PlaySound("ui_select");
        MessageCenter.Broadcast(MessageConst.UISkinSelectItemSelect, [skinId]);
    }

    void OnChosen(object[] args) => goSelect.SetActive((int)args[0] == skinId);
}
