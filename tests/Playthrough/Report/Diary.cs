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
        MessageCenter.Register(MessageConst.BattleGetReward, OnReward);
        MessageCenter.Register(MessageConst.BattleZombieDead, OnKill);
        MessageCenter.Register(MessageConst.BattleCardSelected, OnCard);
        MessageCenter.Register(MessageConst.BattleBagAddItem, OnLoot);
        MessageCenter.Register(MessageConst.BattleSurvivorRescued, OnRescue);
        MessageCenter.Register(MessageConst.PlayerGetInVehicle, OnRide);
        MessageCenter.Register(MessageConst.BattleChangeArea, OnJump);
        MessageCenter.Register(MessageConst.HandInFinish, OnHandIn);
        MessageCenter.Register(MessageConst.TriggerModTask, OnMission);
        MessageCenter.Register(MessageConst.ModTaskComplete, OnMissionDone);
        MessageCenter.Register(MessageConst.GuideStart, OnTutorialStart);
        MessageCenter.Register(MessageConst.GuideFinish, OnTutorialFinish);
    }

    /// <summary>"win"; "home" for who called the ship with a full battery gauge, "saved" when he had fallen before; else "fail".</summary>
    public string Result { get; private set; } = "fail";

    /// <summary>He has held out until the ship came.</summary>
    public bool HasShip { get; private set; }

    public int Kills { get; private set; }
    public int Cards { get; private set; }
    public int Loot { get; private set; }

    /// <summary>People whom he has found.</summary>
    public int Rescued { get; private set; }

    /// <summary>People whom he could find.</summary>
    public IReadOnlyList<int> Missing { get; private set; } = [];

    /// <summary>Vehicles that he drove, steps through gates, vaults that he opened, missions that came up and those that he did.</summary>
    public int Rides { get; private set; }
    public int Jumps { get; private set; }
    public int Vaults { get; private set; }
    public int Missions { get; private set; }
    public int MissionsDone { get; private set; }

    /// <summary>What became of the last tutorial that began: "started" or "finished"; "none" when there was none.</summary>
    public string Tutorial { get; private set; } = "none";

    /// <summary>Battle time.</summary>
    public double Seconds { get; private set; }

    /// <summary>What came of the boss.</summary>
    public BossStory Boss { get; } = new();

    public LastStand LastStand { get; } = new();
    public Balance Balance { get; } = new();
    public Wounds Wounds { get; } = new();
    public MatchStory Match { get; } = new();

    public void Look()
    {
        if (BattleManager.Instance is { inBattle: true, battleType: EBattleType.PVP }) Result = IsAlone() ? "win" : "fail";
        Seconds = BattleManager.Instance.data.totalTime;
        Missing = BattleManager.Instance.data.SurvivorShowList;
        Boss.Look((float)Seconds);
        LastStand.Look((float)Seconds);
        Balance.Look();
        Match.Look((float)Seconds);
    }

    public void Close()
    {
        Wounds.Close();
        MessageCenter.UnRegister(MessageConst.ExtractionArrive, OnWon);
        MessageCenter.UnRegister(MessageConst.BattleGetReward, OnReward);
        MessageCenter.UnRegister(MessageConst.BattleZombieDead, OnKill);
        MessageCenter.UnRegister(MessageConst.BattleCardSelected, OnCard);
        MessageCenter.UnRegister(MessageConst.BattleBagAddItem, OnLoot);
        MessageCenter.UnRegister(MessageConst.BattleSurvivorRescued, OnRescue);
        MessageCenter.UnRegister(MessageConst.PlayerGetInVehicle, OnRide);
        MessageCenter.UnRegister(MessageConst.BattleChangeArea, OnJump);
        MessageCenter.UnRegister(MessageConst.HandInFinish, OnHandIn);
        MessageCenter.UnRegister(MessageConst.TriggerModTask, OnMission);
        MessageCenter.UnRegister(MessageConst.ModTaskComplete, OnMissionDone);
        MessageCenter.UnRegister(MessageConst.GuideStart, OnTutorialStart);
        MessageCenter.UnRegister(MessageConst.GuideFinish, OnTutorialFinish);
    }

    /// <summary>Nobody else is left in the match.</summary>
    static bool IsAlone() => BattleManager.Instance.units.units.Values.All(static unit => unit.dead || unit.isSummon || unit.camp == (int)Camp.Player);

    void OnWon(object[] args) => (Result, HasShip) = ("win", true);

    /// <summary>Whoever loses all he has found gets none.</summary>
    void OnReward(object[] args)
    {
        if (Result != "win") Result = BattleManager.Instance.units.GetPlayerChar()!.dead ? "saved" : "home";
    }

    void OnKill(object[] args) => Kills++;
    void OnCard(object[] args) => Cards++;
    void OnLoot(object[] args) => Loot++;
    void OnRescue(object[] args) => Rescued++;
    void OnRide(object[] args) => Rides++;
    void OnJump(object[] args) => Jumps++;
    void OnHandIn(object[] args) => Vaults++;
    void OnMission(object[] args) => Missions++;
    void OnMissionDone(object[] args) => MissionsDone++;
    void OnTutorialStart(object[] args) => Tutorial = "started";
    void OnTutorialFinish(object[] args) => Tutorial = "finished";
}
