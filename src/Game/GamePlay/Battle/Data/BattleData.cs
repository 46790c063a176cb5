using ConfigData;

namespace GamePlay.Battle;

/// <summary>The record of one battle. Nothing of it is saved.</summary>
public sealed class BattleData
{
    /// <summary>Seconds of battle time: at the battle's speed, without pauses.</summary>
    public float totalTime;

    public int ChapterId;
    public int MapId;
    public EDiff Diff;
    public EBattleType BattleType;

    /// <summary>The hero holds out at the extraction point.</summary>
    public bool isWaitExtraction;
    public float extractionWaitTime;

    /// <summary>From which of their pool columns this battle's search points draw, from 1.</summary>
    public int SearchPointPoolIndex;

    public MapExcPlan.Data excPlanGoldData = new();
    public MapExcPlan.Data excPlanPieceData = new();

    /// <summary>Survivors that this battle's map shows.</summary>
    public List<int> SurvivorShowList = [];

    public float FixDoorInterval;
    public int DoorHpMax;
    public int FixDoorHp;

    /// <summary>What gems add to the weights of card qualities.</summary>
    public Dictionary<int, int> LearnQualityWeightOffset = [];

    /// <summary>The chapter's difficulty, a copy where something has changed it.</summary>
    public CDiff.Data? cDiffConfig;
    public string DiffDebugInfo = "";
    public int speedIndex;
    public float Speed = 1;
    public float DynamicMultiplier = 1;
    public List<float> SpeedList = [];
    public Dictionary<int, List<int>> itemPoolDic = [];
    public int killDropCount;
    public List<int> modPool = [];
    public List<float> modDrop = [];
    public bool DebugMap { get; private set; }
    public MapConfig.Data mapConfig = null!;
    public BattleArgs args = null!;
    public Dictionary<int, UnitData> unitsData = [];

    /// <summary>Rows of the battle's bag.</summary>
    public static int BAG_HEIGHT => throw new NotImplementedException();

    public void Start(BattleArgs args) => throw new NotImplementedException();
    public void SetChapterData(ChapterTemplate.Data chapter) => throw new NotImplementedException();

    /// <summary>Works out the doors' values anew after a change of the player's.</summary>
    public void ReCalcDoor() => throw new NotImplementedException();
    public void ChangeSpeed() => throw new NotImplementedException();
    public int GetLearnQualityWeightOffset(int quality) => throw new NotImplementedException();
    public UnitPlayerData AddPlayerUnitData(int id, Character.Data row, UnitState unit) => throw new NotImplementedException();
    public UnitEnemyData AddEnemyUnitData(int id, Character.Data row, UnitState unit) => throw new NotImplementedException();
    public List<string> GetPreloadList() => throw new NotImplementedException();

    /// <summary>Draws what a search point gives; 0 when the pool has nothing left.</summary>
    public int GetItemFromPool(int index, int modMoneyId) => throw new NotImplementedException();
    public int GetModFromPool(int modMoneyId) => throw new NotImplementedException();
    public int CheckItemPoolId(int itemId) => throw new NotImplementedException();

    /// <summary>Drops what a dead enemy leaves, to fly to a unit.</summary>
    public void KillEnemyDrop(EnemyCharState enemy, UnitState unit) => throw new NotImplementedException();
    public void ExitBattle() => throw new NotImplementedException();
}
