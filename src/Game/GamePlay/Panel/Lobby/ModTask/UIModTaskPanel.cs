/*
 * Shows the week's missions as tabs and the details of the chosen one below them. OnOpen builds a
 * tab for each mission and selects the first; a selection runs Refresh, which stores the task id
 * and fills in the texts, icon and progress. TargetChapter and Outlook are worked out from that
 * state whenever they are read. The difficulty box is filled once per opening and only shown or
 * hidden by its buttons.
 */
using System.Globalization;
using ConfigData;
using Engine.UI;
using Engine.UI.Controls;

namespace GamePlay.Panel;

/// <summary>The missions of the week: the mod of each, what there is to do for it, and the chapter where it comes up.</summary>
public sealed class UIModTaskPanel : UIPanelBase
{
    [Child] UISwitch goSwitch = null!;
    [Child("goSwitch")] UIItemGroupLogic<UIModTaskTabItem> goSwitchGroup = null!;
    [Child] Text txtTitle = null!, txtCount = null!, txtName = null!, txtDesc = null!, txtLearn = null!, txtTaskDesc = null!, txtToMain = null!;
    [Child] Slider sldCount = null!;
    [Child] UIImageItem imgIcon = null!;
    [Child("goDiffBox")] MButton btnDiffBox = null!;
    [Child] UIItemGroupLogic<UIModTaskDiffItem> goDiffGroup = null!;
    [Child] MButton btnDiff = null!, btnBack = null!, btnToMain = null!;
    /// <summary>
    /// Held only between OnOpen and OnClose; Refresh and Outlook rely on it being set.
    /// </summary>
    ModTaskManager? modTaskManager;
    readonly List<UIModTaskTabItem> tabs = [];
    /// <summary>
    /// Set first in Refresh, because TargetChapter reads it for the button's text and again on the
    /// click.
    /// </summary>
    int curTaskId;

    public override string PrefabPath => "ModTask/UIModTaskPanel";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new() { [MessageConst.NextModTaskGroup] = _ => CloseSelfPanel() };

    /// <summary>Where the chosen mission comes up.</summary>
    int TargetChapter => ModTaskManager.GetModTaskTargetChapterId(curTaskId) is > 0 and int chapter ? chapter : ChapterManager.Instance.ChapterId;

    /// <summary>What is left for somebody who looks at a mod of his own.</summary>
    string Outlook =>
        ModTaskManager.IsGroupDone() ? Utils.GetLanguage("UIModTask6")
        : ModTaskManager.IsGroupDone(modTaskManager!.ModTaskGroup) ? Utils.GetLanguage("UIModTask5")
        : "";

    public override void Awake()
    {
        BindClick(btnDiff, OnClickDiff);
        BindClick(btnToMain, OnClickToMain);
        BindClick(btnBack, CloseSelfPanel);
        BindClick(btnDiffBox, OnClickDiffBox);
    }

    public override void OnOpen(object[] args)
    {
        modTaskManager = ModTaskManager.Instance;
        modTaskManager.CalcModTaskRemain();
        btnDiffBox.Owner.SetActive(false);
        // Sorted, so the tabs run by ascending id and missions[0], selected below, is the lowest.
        int[] missions = [.. modTaskManager.Missions.Order()];
        if (missions.Length == 0)
        {
            CloseSelfPanel();
            return;
        }
        goSwitchGroup.ClearAllItem();
        // Emptied together with the group, or Refresh would go on addressing tabs of an earlier
        // opening.
        tabs.Clear();
        foreach (int id in missions)
        {
            UIModTaskTabItem tab = goSwitchGroup.AddItem();
            tab.SetData(id, goSwitch);
            tabs.Add(tab);
        }
        // Set before the first selection, so that the handler is there when OnSelect runs.
        goSwitch.OnItemSelect = (id, _) => Refresh(id);
        goSwitch.OnSelect(missions[0], true);
        goDiffGroup.ClearAllItem();
        foreach (int id in ChapterDiff.Keys) goDiffGroup.AddItem().SetData(ChapterDiff.Get(id)!);
    }

    public override void OnClose() => modTaskManager = null;

    public void Refresh(int taskId)
    {
        curTaskId = taskId;
        foreach (UIModTaskTabItem tab in tabs) tab.ShowSelected(taskId);
        ModTask.Data row = ModTask.Get(taskId)!;
        // The task row leads to the mod, and the mod to its currency icon and its card; the card's
        // GroupType then gives the weapon's name. Each id must exist in its table.
        WeaponMod.Data mod = WeaponMod.Get(row.ModId)!;
        txtTaskDesc.Content = ExcelUtils.GetDesc(row);
        txtTitle.Content = txtName.Content = Utils.GetLanguage(mod.Name!);
        txtDesc.Content = Utils.GetLanguage(mod.Desc!);
        imgIcon.SetImage(BattleMoney.Get(mod.MoneyId)!.Icon, true);
        BattleLearn.Data card = BattleLearn.Get(mod.LearnId)!;
        txtLearn.Content = Utils.FormatLanguage("UIModTask7", Utils.GetLanguage(Weapon.Get(card.GroupType)!.Name!), ExcelUtils.GetLine(card));
        bool isOwned = WeaponManager.Instance.IsModUnlock(row.ModId);
        // An owned mod leaves nothing to play for, so the button is disabled and the slider
        // hidden.
        btnToMain.Allow(!isOwned);
        sldCount.Owner.SetActive(!isOwned);
        if (isOwned)
        {
            txtToMain.Content = Utils.GetLanguage("UIModTask4");
            txtCount.Content = Outlook;
            return;
        }
        int remain = modTaskManager!.GetModTaskRemain(taskId);
        txtCount.Content = Utils.FormatLanguage("UIModTask1", remain);
        // The cast keeps the fraction: 3 left of a Limit of 10 gives 0.3, where whole-number
        // division would give 0.
        sldCount.Value = (float)remain / row.Limit;
        // Formatted twice: the chapter number goes into "mapName", and that result into
        // "UIModTask2".
        txtToMain.Content = Utils.FormatLanguage("UIModTask2", Utils.FormatLanguage("mapName", TargetChapter.ToString(CultureInfo.InvariantCulture)));
    }

    void OnClickToMain()
    {
        MessageCenter.Broadcast(MessageConst.ChapterChange, [TargetChapter]);
        CloseSelfPanel();
    }

    void OnClickDiff() => btnDiffBox.Owner.SetActive(true);

    void OnClickDiffBox() => btnDiffBox.Owner.SetActive(false);
}
