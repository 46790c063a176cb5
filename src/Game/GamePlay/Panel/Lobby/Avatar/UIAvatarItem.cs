/*
 * Draws one head or frame of the chooser and reports clicks on it. ShowHead and ShowFrame set the
 * pictures and go through Show, which stores the id, kind and unlock state that the later handlers
 * rely on. A click broadcasts AvatarSelect, and an AvatarRefresh message redraws the selection
 * mark and red dot through Mark.
 */
using ConfigData;

namespace GamePlay.Panel;

/// <summary>A head or frame to choose.</summary>
public sealed class UIAvatarItem : UIItemBase
{
    [Child] UIImageItem imgBG = null!, imgHead = null!, imgFrame = null!;
    [Child] ImageGray grayBG = null!, grayHead = null!, grayFrame = null!;
    [Child] SceneObject goHead = null!, goFrame = null!, goSelect = null!, goLock = null!, goRed = null!;
    [Child] MButton btnClick = null!;
    int id;
    bool isHead, isUnlock;

    bool IsViewed => isHead ? AccountManager.Instance.GetHeadRedViewed(id) : AccountManager.Instance.GetFrameRedViewed(id);

    protected override Dictionary<int, GlobalReceiver> MessageDic => new() { [MessageConst.AvatarRefresh] = OnAvatarRefresh };

    public override void Awake()
    {
        BindClick(btnClick, OnClickSelect);
    }

    public void ShowHead(int headId, bool isSelect, bool isUnlock)
    {
        // The id must have a row in the table, since a missing one fails on the next line.
        AvatarHead.Data row = AvatarHead.Get(headId)!;
        imgHead.SetImage(row.Name, true);
        imgBG.SetImage(row.Bg, true);
        Show(headId, true, isSelect, isUnlock);
        grayHead.UpdateStatus(!isUnlock);
        grayBG.UpdateStatus(!isUnlock);
    }

    public void ShowFrame(int frameId, bool isSelect, bool isUnlock)
    {
        imgFrame.SetImage(AvatarFrame.Get(frameId)!.Name, true);
        Show(frameId, false, isSelect, isUnlock);
        grayFrame.UpdateStatus(!isUnlock);
    }

    void Show(int id, bool isHead, bool isSelect, bool isUnlock)
    {
        (this.id, this.isHead, this.isUnlock) = (id, isHead, isUnlock);
        goHead.SetActive(isHead);
        goFrame.SetActive(!isHead);
        goLock.SetActive(!isUnlock);
        Mark(isSelect);
    }

    void Mark(bool isSelect)
    {
        goSelect.SetActive(isSelect);
        // A locked entry shows no dot, even though it hasn't been viewed.
        goRed.SetActive(isUnlock && !IsViewed);
    }

    /// <summary>
    /// Expects the selected id as an int in the first argument. Items with another id drop their
    /// mark, so one message moves the selection.
    /// </summary>
    void OnAvatarRefresh(object[] args) => Mark((int)args[0] == id);

    public void OnClickSelect()
    {
        AudioMgr.Instance.PlaySound("ui_select");
        // Recorded before the broadcast, so that a refresh it causes no longer shows the dot.
        if (isUnlock && !IsViewed)
        {
            if (isHead) AccountManager.Instance.SetHeadRedViewed(id);
            else AccountManager.Instance.SetFrameRedViewed(id);
        }
        MessageCenter.Broadcast(MessageConst.AvatarSelect, [id]);
    }
}
