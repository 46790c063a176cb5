using GamePlay.Battle;

namespace GamePlay.Panel;

/// <summary>The batteries found in a chapter. When all are there, the player may fly home at once.</summary>
public sealed class UIBattleBatteryRoot : UIItemBase
{
    [Child] UIItemGroupLogic<UIBattleBatteryItem> goGroup = null!;
    [Child] SceneObject goFullEffect = null!;
    [Child] MButton btnBattery = null!;

    /// <summary>The number of the place to which the next battery flies.</summary>
    int flyToIndex;

    /// <summary>The gauge became full while something else held the battle: the question comes when it goes on.</summary>
    bool waitAutoShow;

    static BattleManager Battle => BattleManager.Instance;
    static int Count => Battle.units.GetPlayerChar()!.bagState.GetMoneyCount(EBattleMoneyId.Battery);

    protected override Dictionary<int, GlobalReceiver> MessageDic => new() { [MessageConst.BattleResume] = OnBattleResume };

    public override void Awake() => BindClick(btnBattery, OnClickBattery);

    public void Init()
    {
        int held = Count, max = Constants.BATTERY_MAX;
        for (int i = 0; i < max; i++) goGroup.AddItem().SetEnable(i < held);
        goFullEffect.SetActive(held >= max);
        flyToIndex = Math.Min(held, max - 1);
        SetActive(Battle.battleType == EBattleType.PVE);
    }

    public void RefreshShow()
    {
        AudioMgr.Instance.PlaySound("ui_assign");
        int count = Count, max = Constants.BATTERY_MAX;
        if (count > max) return;
        goFullEffect.SetActive(count == max);
        if (count > 0) goGroup.GetItem(count - 1)!.SetEnable(true);
        if (count < max) return;
        foreach (UIBattleBatteryItem item in goGroup.GetAllItem()) item.SetFull();
        if (!ChapterManager.Instance.NoBatteryMaxMessage) ShowMessage(true);
    }

    /// <summary>The place for the next battery; those that are too many all fly to the last one.</summary>
    public Vector2 GetFlyToPos()
    {
        Vector2 place = goGroup.GetItem(flyToIndex)!.ItemObj!.Position;
        flyToIndex = Math.Min(flyToIndex + 1, Constants.BATTERY_MAX - 1);
        return place;
    }

    /// <param name="autoShow">Nobody has asked: the player can say that he doesn't want to be.</param>
    void ShowMessage(bool autoShow)
    {
        if (autoShow && Battle.IsPause)
        {
            waitAutoShow = true;
            return;
        }
        int survivors = Battle.units.GetPlayerChar()!.data.SurvivorNum;
        UIBattleBatteryMessage.Open(new()
        {
            title = Utils.GetLanguage("UIBattleBattery1"),
            // Whoever he has rescued doesn't come along: he must know before he chooses, whoever has asked.
            content = survivors < 1 ? Utils.GetLanguage("UIBattleBattery2") : Utils.FormatLanguage("UIBattleBattery7", survivors),
            btnNameList = ["btn_no", "btn_yes"],
            btnDesList = [Utils.GetLanguage("UIBattleResult9"), Utils.GetLanguage("UIBattleBattery4")],
            callback = OnAnswer,
            showBtnClose = true,
            hasToggle = autoShow,
            isToggleOn = ChapterManager.Instance.NoBatteryMaxMessage,
            strToggle = Utils.GetLanguage("UIBattleBattery5"),
            onToggleChanged = static isOn => ChapterManager.Instance.NoBatteryMaxMessage = isOn,
        });
    }

    static void OnAnswer(string button)
    {
        // "No" is the button that flies home, and "yes" goes on.
        if (button == "btn_no") Battle.GetModule<PVEManager>()?.Fail(isBattery: true);
        UIMgr.ClosePanel<UIBattleBatteryMessage>();
    }

    void OnClickBattery()
    {
        if (Battle.GetModule<PVEManager>() is { CanFlyHome: true })
        {
            ShowMessage(false);
            return;
        }
        AudioMgr.Instance.PlaySound("ui_error");
        UITip.Show(Utils.GetLanguage("UIBattleBattery6"));
    }

    void OnBattleResume(object[] args)
    {
        if (!waitAutoShow) return;
        waitAutoShow = false;
        ShowMessage(true);
    }
}
