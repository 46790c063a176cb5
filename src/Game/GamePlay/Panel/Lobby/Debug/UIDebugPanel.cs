using Engine.Input;
using Engine.UI;
using Engine.UI.Controls;
using GamePlay.Battle;

namespace GamePlay.Panel;

/// <summary>The developers' tools: they change the player's progress by the same ways as the game does. Holds a running battle.</summary>
public sealed partial class UIDebugPanel : UIPanelBase
{
    /// <summary>The number that no chapter of the story will have.</summary>
    const string TestMap = "9996";

    [Child] UIItemGroupLogic<UIDebugItem> goBtnRoot = null!;
    [Child] UIDebugMoneySelectRoot goMoneySelect = null!;
    [Child] SceneObject goNumDetail = null!, goDiff = null!;
    [Child] Text txtZombieCount = null!, txtDiff = null!, txtDiffDetail = null!, txtNumDetail = null!;
    [Child] MButton btnClose = null!, btnMoneySelect = null!, btnBattleMoneySelect = null!, btnCloseDetail = null!, btnDiffClose = null!;

    /// <summary>The field in which somebody wrote in the last frame: Enter leaves it before it gets here.</summary>
    InputField? written;

    public override string PrefabPath => "Debug/UIDebugPanel";
    public override EUIGroupType UIGroupType => EUIGroupType.Top;
    public override int SortingOrder => 20000;
    public override bool NoPauseOther => true;
    public override bool HoldsBattle => true;

    public override void Awake()
    {
        FindFields();
        foreach (FieldAction action in fieldActions) BindClick(action.Button, action.Run);
        BindClick(btnClose, CloseSelfPanel);
        BindClick(btnMoneySelect, goMoneySelect.ShowMoney);
        BindClick(btnBattleMoneySelect, goMoneySelect.ShowBattleMoney);
        BindClick(btnCloseDetail, () => goNumDetail.SetActive(false));
        BindClick(btnDiffClose, () => goDiff.SetActive(false));
    }

    public override void OnOpen(object[] args)
    {
        goBtnRoot.ClearAllItem();
        foreach (ButtonInfo info in btnInfoList) goBtnRoot.AddItem().Show(info);
        inputChapter.Text = $"{ChapterManager.Instance.ChapterId}";
        inputDiffIapChapter.Text = $"{ChapterManager.Instance.DiffIapChapterId}";
        inputEnterChapter.Text = TestMap;
        bool inBattle = BattleManager.Instance.inBattle;
        txtZombieCount.Content = inBattle
            ? Utils.FormatLanguage("DebugEnemies", BattleManager.Instance.units.units.Values.Count(static unit => unit is EnemyCharState))
            : "";
        ChapterDifficultyABConfig difficulty = ABConfig.chapterDiff;
        txtDiff.Content = $"当前难度:{difficulty.GetDiffName()}\n默认难度:{difficulty.DiffName}\n通过关数:{difficulty.PassChapterNum}\n"
            + $"付费后通过{difficulty.PassChapterNum}关难度变更为:{difficulty.ChangeDiffName}";
        txtDiffDetail.Content = inBattle && BattleManager.Instance.data.DiffDebugInfo is { Length: > 0 } detail ? detail : "不在战斗中, 无难度计算";
        foreach (SceneObject box in (SceneObject[])[goNumDetail, goDiff, goMoneySelect.ItemObj!]) box.SetActive(false);
    }

    public override void OnClose() { }

    public override void Update(float elapseSeconds)
    {
        if (written != null && Device.TakenKeys.Count > 0 && Array.Find(fieldActions, action => action.Fields.Contains(written)) is { } own)
        {
            if (Device.TakenKeys.Contains(Key.Enter)) own.Run();
            else if (Device.TakenKeys.Contains(Key.Tab) && own.Fields is [var id, var count]) (id == written ? count : id).Focus();
        }
        written = InputField.Focused;
    }

    public void SetMoneyId(int id) => Take(inputMoneyId, id);
    public void SetBattleMoneyId(int id) => Take(inputBattleMoneyId, id);

    void Take(InputField field, int id)
    {
        field.Text = $"{id}";
        goMoneySelect.SetActive(false);
    }
}
