using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>Explains a mod in a bubble, and where to look for one that the player lacks.</summary>
public sealed class UIWeaponModInfo : UIPanelBase
{
    [Child] Text txt_tittle = null!, txtDesc = null!, txtProperty = null!, txtChapter = null!;
    [Child] SceneObject goBottom = null!, rectArrow = null!;
    [Child] MButton btnMask = null!, btnJumpTo = null!;
    [Child] UIRect root = null!, rectPopup = null!;
    Bubble bubble = null!;
    int toChapterId;

    public override string PrefabPath => "Weapon/UIWeaponModInfo";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;

    public override void Awake()
    {
        BindClick(btnJumpTo, OnClickJumpTo);
        BindClick(btnMask, CloseSelfPanel);
        bubble = new(root, rectPopup, rectArrow);
    }

    public override void OnOpen(object[] args)
    {
        (UIWeaponModItem cell, float distance) = (OpenData)args[0];
        txt_tittle.Content = Utils.GetLanguage(cell.Config.Name!);
        txtDesc.Content = Utils.GetLanguage(cell.Config.Desc!);
        txtProperty.Content = ExcelUtils.GetLine(BattleLearn.Get(cell.Config.LearnId)!);
        goBottom.SetActive(!cell.IsUnlock);
        if (!cell.IsUnlock) ShowSource(cell);
        bubble.Place(cell.ItemObj!.Position, distance);
    }

    public override void OnClose() { }

    /// <summary>Leads to the lobby with the chapter in view.</summary>
    public void OnClickJumpTo()
    {
        if (ChapterManager.Instance.ChapterId < toChapterId)
        {
            AudioMgr.Instance.PlaySound("ui_error");
            UITip.Show(Utils.GetLanguage("UIWeapon5"));
            return;
        }
        ChapterManager.Instance.ViewChapter = toChapterId;
        GameUISwitch.Jump(EUIJumpType.Main);
    }

    /// <summary>The last chapter that the player can reach and that has the mod, or else the first one.</summary>
    void ShowSource(UIWeaponModItem cell)
    {
        int[] chapters = cell.Config.ChapterIds;
        btnJumpTo.Owner.SetActive(chapters.Length > 0 && cell.Data.canJump);
        if (chapters.Length == 0)
        {
            txtChapter.Content = Utils.GetLanguage("UIWeapon4");
            return;
        }
        int reached = chapters.TakeWhile(static chapter => chapter <= ChapterManager.Instance.ChapterId).LastOrDefault();
        toChapterId = reached == 0 ? chapters[0] : reached;
        txtChapter.Content = Utils.FormatLanguage("mapName", toChapterId);
    }

    /// <param name="cell">The mod's cell.</param>
    /// <param name="distance">How far from it the bubble stands.</param>
    public readonly record struct OpenData(UIWeaponModItem cell, float distance);
}
