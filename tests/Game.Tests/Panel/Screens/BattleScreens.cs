using ConfigData;
using GamePlay.Battle;
using GamePlay.Guide.Base;
using GamePlay.Panel;

namespace Game.Tests.Panel;

/// <summary>Everything that a battle can show over itself.</summary>
static class BattleScreens
{
    const int CardsAtOnce = 3;

    /// <summary>No area of the map: whoever belongs to it does nothing.</summary>
    const int Nowhere = -1;

    static UIManager Panels => UIManager.Instance;
    static BattleManager Battle => BattleManager.Instance;
    static PlayerCharState Hero => BattleWorld.Hero;

    /// <summary>Gives the hero what he has after some minutes.</summary>
    public static void Prepare()
    {
        GuideMgr.Instance.ClearCurGuide();
        AccountManager.Instance.PlayerLv = 12;
        foreach (int weapon in (int[])[200, 300]) Hero.unitLearn.Learn(weapon, true);
        HudWorld.Carry(1101, 1102, 1103, 1121, 1131);
        Hero.bagState.AddMoney((int)EBattleMoneyId.Silver, 1450, true);
        Hero.data.AddSurvivor(11);
        for (int i = 0; i < Constants.BATTERY_MAX - 1; i++) Hero.bagState.AddMoney((int)EBattleMoneyId.Battery, 1, true);
        foreach (int buff in (int[])[11, 41]) Hero.AddBuff(Hero, Hero.skills[0], BuffTemplate.Get(buff)!);
        foreach (int key in (int[])[1031, 1032, 1033, 1034]) HudWorld.Hud.GoKey.AddKey(key);
        MeetBoss();
    }

    /// <summary>Danger rises while languages pass, and at its highest its name isn't shown.</summary>
    static void CalmDown()
    {
        Battle.GetModule<DangerManager>()!.SetCurStage(1);
        MessageCenter.Broadcast(MessageConst.BattleDangerChanged, MessageCenter.NoArgs);
    }

    public static IEnumerable<ScreenCase> All()
    {
        yield return new("battle", CalmDown);
        yield return new("lesson of the stick", () => Teach(static overlay => overlay.SetDragJoystick(HudWorld.Hud.PanelObj!.GetBelow<Joystick>(true)!, "GuideMove", 216, 0)), 1.6);
        foreach (string tip in (string[])["Guide5", "Guide11", "Guide12", "Guide15"]) yield return new($"lesson {tip}", () => Teach(overlay => overlay.SetTips(tip, 0)));
        yield return new("lesson to read", () => Teach(static overlay => overlay.SetTalk("Guide15")));
        yield return new("full bag", static () => MessageCenter.Broadcast(MessageConst.BagFullStart, []));
        yield return new("ship", static () => MessageCenter.Broadcast(MessageConst.StartExtraction, []));
        for (int i = 1; i <= 6; i++)
        {
            int line = i;
            yield return new($"survivor {line}", () => Speak(line));
        }
        yield return new("driving", static () => MessageCenter.Broadcast(MessageConst.PlayerGetInVehicle, []));
        foreach (int thing in BattleMoney.Keys) yield return new($"picked up {thing}", () => PickUp(thing), 1.2);
        int mission = ModTask.Keys.First(static id => ModTask.Get(id)!.TaskType == EModTaskType.FireMachineBullet);
        yield return new("mission comes up", () => Battle.GetModule<BattleModTaskManager>()!.ModTaskStart(mission), 0.9);
        yield return new("mission", static () => MessageCenter.Broadcast(MessageConst.TriggerModTask, []), 1);
        yield return new("mission over", EndMission);
        yield return new("pause", () => Panels.OpenPanel<UIBattlePausePanel>());
        yield return new("closing the window", () => UIBattleCloseMessage.Open(false, 0));
        yield return new("closing the window in a match", () => UIBattleCloseMessage.Open(false, Constants.PVP_FAIL_SCORE));
        yield return new("bag", () => Panels.OpenPanel<UIBattleBagPanel>());
        foreach (int thing in BattleMoney.Keys.Where(static id => BattleMoney.Get(id)!.FlyTo == EBattleMoneyFlyTo.Bag))
            yield return new($"thing {thing}", () => Panels.OpenPanel<UIBattleBagMoneyInfo>(BattleMoney.Get(thing)!));
        foreach (BuffObj buff in Hero.buffs.Values) yield return new($"state {buff.buffType.Id}", () => Panels.OpenPanel<UIBattleBuffInfo>(buff));
        foreach (ScreenCase moment in FightScreens.All()) yield return moment;
        yield return new("new weapon", () => Panels.OpenPanel<UIBattleLearnPanel>(new UIBattleLearnPanel.Data(true, (int)EBattleMoneyId.SkillLearn, false)), 2);
        IEnumerable<BattleLearn.Data> all = BattleLearn.Keys.Select(static id => BattleLearn.Get(id)!).Where(static card => card.LearnType != EBattleLearnType.Passive);
        foreach (BattleLearn.Data[] cards in all.Chunk(CardsAtOnce))
            yield return new($"cards {cards[0].ID}", () => ShowCards(cards), 2);
        foreach (int boss in Character.Keys.Where(static id => id / 1000 == 3)) yield return new($"boss {boss}", () => Panels.OpenPanel<UIBossComingPanel>(Character.Get(boss)!));
        yield return new("full batteries", () => AskToLeave(true));
        yield return new("leave", () => AskToLeave(false));
        yield return new("door for a video", () => AskForVideo(false));
        yield return new("door for a video, limited", () =>
        {
            GamePlay.ABConfig.rvDoorLimit.Open = true;
            AskForVideo(false);
            GamePlay.ABConfig.rvDoorLimit.Open = false;
        });
        yield return new("door for gems", () => AskForVideo(true));
        yield return new("won", () => Panels.OpenPanel<UIBattleResultPanel>(new UIBattleResultPanel.OpenData(true, false, false)), 9);
        yield return new("home by battery", () => Panels.OpenPanel<UIBattleResultPanel>(new UIBattleResultPanel.OpenData(false, true, true)), 1.5);
        yield return new("lost", () => Panels.OpenPanel<UIBattleResultPanel>(new UIBattleResultPanel.OpenData(false, false, false)), 2);
        yield return new("lost with full batteries", () => Panels.OpenPanel<UIBattleResultPanel>(new UIBattleResultPanel.OpenData(false, false, true)), 2);
        yield return new("lost for good", static () =>
        {
            while (Hero.data.VideoRevive < ABConfig.battleVideoReviveCount.Count) Hero.data.Revive();
            Panels.OpenPanel<UIBattleResultPanel>(new UIBattleResultPanel.OpenData(false, false, false));
        }, 2);
        // The battle runs already: the bar waits for it in vain.
        yield return new("loading a battle", () => Panels.OpenPanel<UILoadBattlePanel>(new UILoadBattlePanel.OpenData(1)));
        yield return new("test map lost", () => Panels.OpenPanel<UIBattleDebugResultPanel>(), 2);
    }

    /// <summary>It would go on beside all that follows, and leave a mod on the ground.</summary>
    static void EndMission()
    {
        Battle.GetModule<BattleModTaskManager>()!.ExitBattle();
        HudWorld.Hud.PanelObj!.FindBelow("goModTask")!.SetActive(false);
    }

    static void Teach(Action<UIGuidePanel> lesson)
    {
        UIGuidePanel overlay = Panels.OpenPanelSync<UIGuidePanel>()!;
        overlay.SetSkipActive(true);
        lesson(overlay);
    }

    /// <summary>A boss who lives long and does no harm.</summary>
    static void MeetBoss()
    {
        WaveTemplate.Data wave = new() { HpDelta = 100, SpeedF = 1, Wave = 1 };
        EnemyCharState boss = (EnemyCharState)Battle.units.AddChar(Character.Get(3001)!,
            new() { wave = wave, bornId = Constants.PLAYER_BORN_ID, skipBorn = true, areaIndex = Nowhere })!;
        boss.SetPosition(Hero.GetPosition() + new Vector2(-9, 0));
        MessageCenter.Broadcast(MessageConst.BossBorned, [boss]);
    }

    /// <summary>Nothing else may be picked up meanwhile.</summary>
    static void PickUp(int thing)
    {
        Battle.Pause();
        MessageCenter.Broadcast(MessageConst.BattleBagAddItem, [BattleMoney.Get(thing)!]);
    }

    /// <summary>Brings the survivor to where the camera looks.</summary>
    static void Speak(int line)
    {
        Battle.Pause();
        MapSurvivor survivor = Battle.mapObj.Owner.Scene!.Roots.Select(static root => root.GetBelow<MapSurvivor>()).OfType<MapSurvivor>().First();
        survivor.Owner.Position = Hero.GetPosition() - new Vector2(2.5f, 0);
        survivor.ShowHint($"SurvivorDlg{line}");
    }

    /// <summary>The choice of cards draws at random: these take the place of what it drew.</summary>
    static void ShowCards(BattleLearn.Data[] cards)
    {
        UIBattleLearnPanel panel = Panels.OpenPanelSync<UIBattleLearnPanel>(new UIBattleLearnPanel.Data(false, (int)EBattleMoneyId.SkillUpgrade3, false))!;
        UICustomGroupLogic group = new(panel.PanelObj!.FindBelow("goCardGroup1")!.Get<UICustomGroup>()!);
        group.ClearAllItem();
        for (int i = 0; i < cards.Length; i++) group.AddItem<UIBattleLearnItem>($"Card{cards[i].Quality}")!.SetData(cards[i], i, cards.Length, static _ => { });
    }

    static void AskToLeave(bool isAutomatic) => UIBattleBatteryMessage.Open(new()
    {
        title = Utils.GetLanguage("UIBattleBattery1"),
        content = Utils.FormatLanguage("UIBattleBattery7", 3),
        showBtnClose = true,
        btnNameList = ["btn_no", "btn_yes"],
        btnDesList = [Utils.GetLanguage("UIBattleResult9"), Utils.GetLanguage("UIBattleBattery4")],
        hasToggle = isAutomatic,
        strToggle = Utils.GetLanguage("UIBattleBattery5"),
    });

    /// <summary>With the line that tells how many videos are left for doors.</summary>
    static void AskForVideo(bool forGems)
    {
        GamePlay.ABConfig.rvDoorLimit.Open = true;
        Panels.OpenPanelSync<UIBattleUnlockDoorMessage>(new UIMessageBoxItem.OpenData
        {
            title = Utils.GetLanguage("BattleBlockUnlock1"),
            content = Utils.GetLanguage(forGems ? "UnlockMethod" : "BattleBlockUnlock2"),
            btnNameList = [forGems ? "btn_gem" : "btn_no", "btn_video_yes"],
            btnDesList = [forGems ? "50" : Utils.GetLanguage("UIEdit7"), Utils.GetLanguage("UIEdit3")],
            showNoAd = true,
            showBtnClose = forGems,
            showGem = forGems,
        });
        GamePlay.ABConfig.rvDoorLimit.Open = false;
    }
}
