using ConfigData;
using FrameWork;
using GamePlay.Battle;

namespace Playthrough;

/// <summary>Counts what happens in a battle.</summary>
sealed class Diary
{
    public Diary()
    {
        MessageCenter.Register(MessageConst.ExtractionArrive, OnWon);
        MessageCenter.Register(MessageConst.BattleZombieDead, OnKill);
        MessageCenter.Register(MessageConst.BattleCardSelected, OnCard);
        MessageCenter.Register(MessageConst.BattleBagAddItem, OnLoot);
        MessageCenter.Register(MessageConst.GuideStart, OnTutorialStart);
        MessageCenter.Register(MessageConst.GuideFinish, OnTutorialFinish);
    }

    public bool IsWon { get; private set; }
    public int Kills { get; private set; }
    public int Cards { get; private set; }
    public int Loot { get; private set; }

    /// <summary>What became of the last tutorial that began: "started" or "finished"; "none" when there was none.</summary>
    public string Tutorial { get; private set; } = "none";

    /// <summary>Battle time.</summary>
    public double Seconds { get; private set; }

    /// <summary>What came of the boss.</summary>
    public BossStory Boss { get; } = new();

    public void Look()
    {
        if (BattleManager.Instance is { inBattle: true, battleType: EBattleType.PVP }) IsWon = IsAlone();
        Seconds = BattleManager.Instance.data.totalTime;
        Boss.Look((float)Seconds);
    }

    public void Close()
    {
        MessageCenter.UnRegister(MessageConst.ExtractionArrive, OnWon);
        MessageCenter.UnRegister(MessageConst.BattleZombieDead, OnKill);
        MessageCenter.UnRegister(MessageConst.BattleCardSelected, OnCard);
        MessageCenter.UnRegister(MessageConst.BattleBagAddItem, OnLoot);
        MessageCenter.UnRegister(MessageConst.GuideStart, OnTutorialStart);
        MessageCenter.UnRegister(MessageConst.GuideFinish, OnTutorialFinish);
    }

    /// <summary>Nobody else is left in the match.</summary>
    static bool IsAlone() => BattleManager.Instance.units.units.Values.All(static unit => unit.dead || unit.isSummon || unit.camp == (int)Camp.Player);

    void OnWon(object[] args) => IsWon = true;
    void OnKill(object[] args) => Kills++;
    void OnCard(object[] args) => Cards++;
    void OnLoot(object[] args) => Loot++;
    void OnTutorialStart(object[] args) => Tutorial = "started";
    void OnTutorialFinish(object[] args) => Tutorial = "finished";
}
