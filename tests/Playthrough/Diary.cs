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
    }

    public bool IsWon { get; private set; }
    public int Kills { get; private set; }
    public int Cards { get; private set; }
    public int Loot { get; private set; }

    /// <summary>Battle time.</summary>
    public double Seconds { get; private set; }

    /// <summary>What came of the boss.</summary>
    public BossStory Boss { get; } = new();

    public void Look()
    {
        Seconds = BattleManager.Instance.data.totalTime;
        Boss.Look((float)Seconds);
    }

    public void Close()
    {
        MessageCenter.UnRegister(MessageConst.ExtractionArrive, OnWon);
        MessageCenter.UnRegister(MessageConst.BattleZombieDead, OnKill);
        MessageCenter.UnRegister(MessageConst.BattleCardSelected, OnCard);
        MessageCenter.UnRegister(MessageConst.BattleBagAddItem, OnLoot);
    }

    void OnWon(object[] args) => IsWon = true;
    void OnKill(object[] args) => Kills++;
    void OnCard(object[] args) => Cards++;
    void OnLoot(object[] args) => Loot++;
}
