using GamePlay.Battle;

namespace GamePlay.Panel;

/// <summary>The course of a battle: its screens are loaded, show whom and what the player meets, and make room for the lobby.</summary>
static class BattleListener
{
    /// <summary>The screens of a battle. None stays when it ends: the player may leave it while he chooses a card or looks into his bag.</summary>
    static readonly Type[] battleScreens =
    [
        typeof(UILoadBattlePanel), typeof(UIBattleResultPanel), typeof(UIBattlePanel), typeof(UIBattleLearnPanel), typeof(UIBattleBagPanel), typeof(UIBattleBagMoneyInfo),
        typeof(UIBattleBuffInfo), typeof(UIBattleBatteryMessage), typeof(UIBattleUnlockDoorMessage), typeof(UIBossComingPanel), typeof(UITriggerModTask),
        typeof(UIBattleCloseMessage),
    ];

    /// <summary>A boss who hasn't been presented yet.</summary>
    static EnemyCharState? newcomer;

    public static void Connect()
    {
        BattleManager.LoadScreens = PreLoad;
        BattleManager.Ended += ShowResult;
        UIManager.Opening += static panel =>
        {
            if (panel.HoldsBattle) BattleManager.Instance?.HoldFor(panel);
        };
        UIManager.Closed += static panel => BattleManager.Instance?.LetGo(panel);
        BattleManager.Released += PresentBoss;
        PlayerBagState.CardsOffered += ShowCards;
        EnemyCharState.BossArrived += static boss =>
        {
            newcomer = boss;
            PresentBoss();
        };
        BattleModTaskManager.TaskTriggered += static () => UIManager.Instance.OpenPanel<UITriggerModTask>();

        // Each for itself: whatever fails, the player reaches the lobby.
        foreach (Type screen in battleScreens) BattleManager.Left += () => UIManager.Instance.ClosePanel(screen);
        BattleManager.Left += static () => UIManager.Instance.OpenPanel<UIMain>();
        BattleManager.Left += static () => UIManager.Instance.OpenPanel<UIBottom>();
    }

    /// <summary>Loads the screens of a battle in parts, between which the loading bar moves on.</summary>
    static async Task PreLoad(BattleArgs args)
    {
        UIManager screens = UIManager.Instance;
        screens.PreLoadPanel<UIBattlePanel>();
        await MainThread.NextFrame();
        screens.PreLoadPanel<UIBattleLearnPanel>();
        screens.PreLoadPanel<UIFlyRewardPanel>();
        if (args.battleType == EBattleType.PVE)
        {
            screens.PreLoadPanel<UIBossComingPanel>();
            screens.PreLoadPanel<UIBattleResultPanel>();
        }
        await MainThread.NextFrame();
    }

    /// <summary>
    /// Presents a boss. He may come while the player chooses a card, looks into his bag or has paused, or while the hero falls: that is ended first.
    /// </summary>
    static void PresentBoss()
    {
        BattleManager battle = BattleManager.Instance;
        if (newcomer is not { isReleased: false } boss || battle.IsFinish
            || UIManager.Instance.IsBattleHeldByPlayer || battle.IsHeldBy(battle.units.GetPlayerChar()))
            return;
        newcomer = null;
        UIManager.Instance.OpenPanel<UIBossComingPanel>(boss.characterData);
    }

    static void ShowResult(bool isWin, bool isBattery)
    {
        BattleManager battle = BattleManager.Instance;
        // What it says of the loot is no longer so.
        UIManager.Instance.ClosePanel<UIBattleCloseMessage>();
        if (!isWin && battle.data.DebugMap)
        {
            UIManager.Instance.OpenPanel<UIBattleDebugResultPanel>();
            return;
        }
        bool isFull = !isWin && battle.GetModule<PVEManager>() is { CanFlyHome: true };
        // Within the call: whoever closes the window is asked there, or has what he has won.
        UIManager.Instance.OpenPanelSync<UIBattleResultPanel>(new UIBattleResultPanel.OpenData(isWin, isBattery, isFull));
    }

    /// <summary>Within the call: a second card must find the screen open, or it would be lost. Once the battle is over nobody needs one.</summary>
    static void ShowCards(bool isNewSkill, int itemId)
    {
        if (BattleManager.Instance.IsOver) return;
        UIManager.Instance.OpenPanelSync<UIBattleLearnPanel>(new UIBattleLearnPanel.Data(isNewSkill, itemId, fromDebug: false));
    }
}
