using ConfigData;
using Engine.UI.Controls;
using GamePlay.Battle;
using GamePlay.Guide.Base;

namespace GamePlay.Panel;

/// <summary>The developers' tools: they change the player's progress by the same ways as the game does. Holds a running battle.</summary>
public sealed class UIDebugPanel : UIPanelBase
{
    const int DeadlyHit = 100;

    readonly List<ButtonInfo> btnInfoList =
    [
        new("GMdesc39", static () => MoneyManager.Instance.AddMoney(MoneyType.WashStone, 1000, ItemTransactionPlacement.gm)),
        new("GMdesc40", static () => AccountManager.Instance.PlayerLv++),
        new("GMdesc41", static () => AccountManager.Instance.PlayerLv--),
        new("GMdesc42", static () => AccountManager.Instance.PlayerExp += 50),
        new("GMdesc43", static () => CharState.SHOW_PLAYER_HIT_NUM = !CharState.SHOW_PLAYER_HIT_NUM, static () => CharState.SHOW_PLAYER_HIT_NUM ? "GMdesc43" : "GMdesc44"),
        new("GMdesc45", KillHero),
        new("GMdesc46", WinBattle),
        new("GMdesc26", RepeatTutorials),
    ];

    UIItemGroupLogic<UIDebugItem> goBtnRoot = null!;
    bool pause;

    public override string PrefabPath => "Debug/UIDebugPanel";
    public override EUIGroupType UIGroupType => EUIGroupType.Top;
    public override int SortingOrder => 20000;
    public override bool NoPauseOther => true;

    public override void Awake()
    {
        goBtnRoot = GenItemGroupLogic<UIDebugItem>("goBtnRoot")!;
        MComponent.GetComp<MButton>("btnClose", CloseSelfPanel);
        MComponent.GetComp<MButton>("btnMoney", OnMoney);
        MComponent.GetComp<MButton>("btnChapter", OnChapter);
        MComponent.GetComp<MButton>("btnEnterChapter", OnEnterChapter);
        MComponent.GetComp<MButton>("btnLearn", OnLearn);
    }

    public override void OnOpen(object[] args)
    {
        goBtnRoot.ClearAllItem();
        foreach (ButtonInfo info in btnInfoList) goBtnRoot.AddItem().Show(info);
        Field("inputChapter").Text = $"{ChapterManager.Instance.ChapterId}";
        pause = BattleManager.Instance is { inBattle: true, IsPause: false };
        if (pause) BattleManager.Instance.Pause();
    }

    public override void OnClose()
    {
        if (pause) BattleManager.Instance.Resume();
    }

    void OnMoney()
    {
        if (!TryRead("inputMoneyId", out int id) || !TryRead("inputMoneyNum", out int count)) return;
        if (MoneyConfig.Exist(id)) MoneyManager.Instance.AddMoney(id, count, ItemTransactionPlacement.gm);
        else DLog.LogError("不存在这个货币ID");
    }

    void OnChapter()
    {
        if (TryReadChapter("inputChapter", out int chapter)) ChapterManager.Instance.ChangeChapter(chapter);
    }

    /// <summary>Not from inside a battle: there would be two.</summary>
    void OnEnterChapter()
    {
        if (BattleManager.Instance.inBattle || !TryReadChapter("inputEnterChapter", out int chapter)) return;
        ClosePanel<UIMain>();
        ClosePanel<UIBottom>();
        CloseSelfPanel();
        OpenPanel<UILoadBattlePanel>(chapter, Constants.PLAYER_BORN_ID, EDiff.Normal, EBattleType.PVE);
    }

    void OnLearn()
    {
        if (!BattleManager.Instance.inBattle || !TryRead("inputLearnId", out int id)) return;
        if (BattleLearn.Exist(id)) BattleManager.Instance.units.GetPlayerChar()!.unitLearn.Learn(id, false);
        else DLog.LogError("不存在这个学习表ID");
    }

    InputField Field(string key) => MComponent.GetComp<InputField>(key)!;

    bool TryRead(string key, out int number) => int.TryParse(Field(key).Text, out number);

    bool TryReadChapter(string key, out int chapter)
    {
        if (!TryRead(key, out chapter)) return false;
        if (PowerManager.GetChapterProperty(chapter) != null) return true;
        DLog.LogError("不存在这个章节");
        return false;
    }

    /// <summary>The battle has to run for this, so the tools close first.</summary>
    static void KillHero()
    {
        if (!BattleManager.Instance.inBattle || BattleManager.Instance.units.GetPlayerChar() is not { } hero) return;
        UIManager.Instance.ClosePanel<UIDebugPanel>();
        hero.ModResource(new() { hp = -hero.resource.hp - hero.resource.shield - DeadlyHit });
    }

    static void RepeatTutorials()
    {
        GuideMgr.Instance.ClearAllGuide();
        GuideMgr.Instance.Init();
    }

    static void WinBattle()
    {
        if (!BattleManager.Instance.inBattle || BattleManager.Instance.GetModule<PVEManager>() is not { } battle) return;
        UIManager.Instance.ClosePanel<UIDebugPanel>();
        battle.Win();
    }
}
