using System.Globalization;
using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>A player's head in his frame.</summary>
public sealed class UICommonAvatar : UIItemBase
{
    const int First = 1;

    [Child] UIImageItem imgBG = null!, imgHead = null!, imgFrame = null!;
    [Child] Text txtLv = null!;
    [Child] Text? txtName = null;
    [Child] SceneObject? imgArrow = null;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new() { [MessageConst.UIPlayerLvUp] = OnPlayerLvUp };

    public override void Awake()
    {
        foreach (UIImageItem image in (UIImageItem[])[imgBG, imgHead, imgFrame]) image.SetActive(false);
        if (txtName != null) txtName.Content = "";
        imgArrow?.SetActive(false);
    }

    /// <param name="headId">The head's row.</param>
    /// <param name="frameId">The frame's row.</param>
    /// <param name="name">Empty leaves the name as it is.</param>
    /// <param name="self">Marks the player himself among others.</param>
    public void SetData(int headId, int frameId, string name, bool self)
    {
        // Chosen at another device, it may be in an update that this one hasn't taken.
        AvatarHead.Data head = AvatarHead.Get(AvatarHead.Exist(headId) ? headId : First)!;
        Show(imgHead, head.Name);
        Show(imgBG, head.Bg);
        Show(imgFrame, AvatarFrame.Get(AvatarFrame.Exist(frameId) ? frameId : First)!.Name);
        OnPlayerLvUp(MessageCenter.NoArgs);
        if (txtName != null && name != "") txtName.Content = name;
        imgArrow?.SetActive(self);
    }

    static void Show(UIImageItem image, string? path)
    {
        image.SetImage(path, true);
        image.SetActive(true);
    }

    /// <summary>Shows the level of whoever plays here, whose avatar it may be.</summary>
    void OnPlayerLvUp(object[] args) => txtLv.Content = AccountManager.Instance.PlayerLv.ToString(CultureInfo.InvariantCulture);
}
