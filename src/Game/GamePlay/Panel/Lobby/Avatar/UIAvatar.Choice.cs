/*
 * Runs the head and frame pages of the avatar panel with one set of code. The current tab decides,
 * through IsHead, which dictionary and which worn id the rest works on. CheckAll fills the
 * dictionaries, View switches the page, and Choose previews an entry and sets the buttons. Only
 * OnClickUse changes what the player wears.
 */
using ConfigData;

namespace GamePlay.Panel;

// The pages with heads and frames, and what the player chooses there.
public sealed partial class UIAvatar
{
    /// <summary>The pages, by the numbers of their tabs.</summary>
    enum ETagType { None = -1, Head = 0, Frame = 1 }

    /// <summary>
    /// Keyed by the id of the head or frame; the state tells whether it is open and how far the
    /// player has come.
    /// </summary>
    readonly Dictionary<int, UnlockState> headUnlockDic = [], frameUnlockDic = [];
    ETagType curTagType = ETagType.None;
    int selectId;

    bool IsHead => curTagType == ETagType.Head;
    int UsedId => IsHead ? AccountManager.Instance.UserHeadId : AccountManager.Instance.UserFrameId;
    Dictionary<int, UnlockState> UnlockDic => IsHead ? headUnlockDic : frameUnlockDic;

    void CheckAll()
    {
        foreach (int id in AvatarHead.Keys) headUnlockDic[id] = CheckUnlock(AvatarHead.Get(id)!.Condition, AvatarHead.Get(id)!.Param);
        foreach (int id in AvatarFrame.Keys) frameUnlockDic[id] = CheckUnlock(AvatarFrame.Get(id)!.Condition, AvatarFrame.Get(id)!.Param);
        RefreshHeadRed();
        RefreshFrameRed();
    }

    /// <summary>Looks again at what is open: a day may have begun, and some things are for those who come on many.</summary>
    void OnProgress(object[] args)
    {
        // Has to run before Choose and the cells, which read the states that it renews.
        CheckAll();
        Choose(selectId);
        chooseLoopView.Comp.RefreshCells();
    }

    void View(int tab, bool isDefault)
    {
        // The tab starts at None, -1, so the first call for a page gets through, while pressing
        // the open tab again does nothing.
        if (curTagType == (ETagType)tab) return;
        // Set before anything below, since UnlockDic and UsedId follow it.
        curTagType = (ETagType)tab;
        if (!isDefault) AudioMgr.Instance.PlaySound("ui_select");
        // What he wears may be in an update that this device hasn't taken.
        Choose(UnlockDic.ContainsKey(UsedId) ? UsedId : UnlockDic.Keys.First());
        // After Choose, because the cells compare their ids with selectId to show the selection.
        chooseLoopView.InitGridView(UnlockDic.Count, UpdateChooseItem);
    }

    UIAvatarItem UpdateChooseItem(UISuperGridLogic grid, int index, int row, int column)
    {
        // The grid's index is a position in the dictionary's enumeration. CheckAll overwrites
        // existing keys in place, so a recheck doesn't shift the cells.
        UIAvatarItem item = grid.GetItem<UIAvatarItem>("UIAvatarItem");
        (int id, UnlockState state) = UnlockDic.ElementAt(index);
        if (IsHead) item.ShowHead(id, id == selectId, state.unlocked);
        else item.ShowFrame(id, id == selectId, state.unlocked);
        return item;
    }

    void OnAvatarSelect(object[] args)
    {
        Choose((int)args[0]);
        if (IsHead) RefreshHeadRed();
        else RefreshFrameRed();
        MessageCenter.Broadcast(MessageConst.AvatarRefresh, args);
    }

    /// <summary>Shows how the player would look, and whether he can.</summary>
    void Choose(int id)
    {
        selectId = id;
        AccountManager account = AccountManager.Instance;
        // The preview pairs the chosen part with the worn other one: on the head page, head 5
        // appears inside the frame in use.
        goAvatar.SetData(IsHead ? id : account.UserHeadId, IsHead ? account.UserFrameId : id, "", false);
        // The id must belong to the current page, or this lookup throws; View therefore falls back
        // to the first entry when the worn one is unknown.
        UnlockState state = UnlockDic[id];
        goUsed.SetActive(state.unlocked && id == UsedId);
        btnUse.Owner.SetActive(state.unlocked && id != UsedId);
        goCondition.SetActive(!state.unlocked);
        if (!state.unlocked)
            txtLock.Content = Utils.FormatLanguage((IsHead ? AvatarHead.Get(id)!.Desc : AvatarFrame.Get(id)!.Desc)!, state.current, state.target, state.name);
    }

    public void OnClickUse()
    {
        if (IsHead) AccountManager.Instance.UserHeadId = selectId;
        else AccountManager.Instance.UserFrameId = selectId;
        // UsedId has just become selectId, so this swaps the use button for the mark.
        Choose(selectId);
        MessageCenter.Broadcast(MessageConst.UIAvatarChanged, []);
        AudioMgr.Instance.PlaySound("ui_skin");
    }

    /// <summary>
    /// The red mark stays as long as at least one open head hasn't been viewed; locked ones don't
    /// count.
    /// </summary>
    void RefreshHeadRed() => redHead.SetActive(headUnlockDic.Any(static head => head.Value.unlocked && !AccountManager.Instance.GetHeadRedViewed(head.Key)));
    void RefreshFrameRed() =>
        redFrame.SetActive(frameUnlockDic.Any(static frame => frame.Value.unlocked && !AccountManager.Instance.GetFrameRedViewed(frame.Key)));
}
