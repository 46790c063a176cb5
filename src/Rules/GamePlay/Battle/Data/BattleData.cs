using ConfigData;

namespace GamePlay.Battle;

/// <summary>The record of one battle. Nothing of it is saved.</summary>
public sealed partial class BattleData
{
    /// <summary>Seconds of battle time: at the battle's speed, without pauses.</summary>
    public float totalTime;

    public readonly Signs signs = new();
    public readonly HitNumFan hitNumFan = new();

    public int ChapterId;
    public int MapId;
    public EDiff Diff;
    public EBattleType BattleType;

    /// <summary>The hero holds out at the extraction point.</summary>
    public bool isWaitExtraction;
    public float extractionWaitTime;

    /// <summary>How far the hero has come with calling the ship, from 0 to 1.</summary>
    public float extractionCall;

    /// <summary>The number of the pool column from which this battle's search points draw, from 1.</summary>
    public int SearchPointPoolIndex;

    /// <summary>Survivors that this battle's map shows.</summary>
    public readonly List<int> SurvivorShowList = [];

    /// <summary>Seconds between two strokes of a hero who mends a door.</summary>
    public float FixDoorInterval;
    public int DoorHpMax;

    /// <summary>Hit points that a door gets back with each stroke.</summary>
    public int FixDoorHp;

    /// <summary>What gems add to the weights of card qualities.</summary>
    public readonly Dictionary<int, int> LearnQualityWeightOffset = [];

    public int speedIndex;
    public float Speed = 1;
    public readonly List<float> SpeedList = [];
    public MapConfig.Data mapConfig = null!;

    /// <summary>The battle's chapter.</summary>
    public ChapterTemplate.Data chapterConfig = null!;
    public BattleArgs args = null!;

    /// <summary>The records of the units, by their ids.</summary>
    public readonly Dictionary<int, UnitData> unitsData = [];

    /// <summary>Rows of the bag that come with the supreme card, for good.</summary>
    public const int SUPREME_BAG_ROWS = 2;

    /// <summary>Rows of this battle's bag. Those of a card that is paid meanwhile come with the next battle.</summary>
    public static int BAG_HEIGHT { get; private set; }

    /// <summary>On a developer's test map enemies leave nothing.</summary>
    public bool DebugMap => chapterConfig.DebugMap == 1;

    public void Start(BattleArgs args)
    {
        this.args = args;
        (ChapterId, Diff, BattleType) = (args.chapterId, args.diff, args.battleType);
        SearchPointPoolIndex = Dice.Play.Int(0, Global.Info!.SearchPointPoolCount) + 1;
        SpeedList.AddRange(Constants.BATTLE_SPEEDS);
        BAG_HEIGHT = Constants.BASE_BAG_HEIGHT;
        if (PurchaseManager.Instance.CheckLifeSupremeOpen())
        {
            SpeedList.AddRange(Constants.LIFE_SUPREME_BATTLE_SPEEDS);
            BAG_HEIGHT += SUPREME_BAG_ROWS;
        }
        Speed = SpeedList[0];
        ReCalcDoor();
        ChooseDifficulty();
        chapterConfig = ChapterTemplate.Get(ABConfig.chapter.GetChapterName(), ChapterId) ?? throw new InvalidOperationException($"There is no chapter {ChapterId}.");
        ChooseSurvivors();
        BuildModPool();
        ChooseExcPlans();
    }

    public void SetChapterData(ChapterTemplate.Data chapter)
    {
        mapConfig = MapConfig.Get(chapter.MapConfigId)!;
        MapId = mapConfig.MapId;
    }

    /// <summary>Works out the doors' values anew after a change of the player's.</summary>
    public void ReCalcDoor()
    {
        CommonProperty player = NumericalManager.Instance.AllCommonProperty;
        FixDoorInterval = Constants.FIX_DOOR_INTERVAL + player.fixDoorIntervalAdd;
        DoorHpMax = (int)MathF.Round(player.doorHpMaxAdd + DoorFactor(player.doorHpMaxDelta) * Constants.DOOR_HP_MAX);
        FixDoorHp = (int)MathF.Round(player.fixDoorAdd + DoorFactor(player.fixDoorDelta) * Constants.FIX_DOOR_HP);
    }

    public void ChangeSpeed()
    {
        speedIndex = (speedIndex + 1) % SpeedList.Count;
        Speed = SpeedList[speedIndex];
    }

    public int GetLearnQualityWeightOffset(int quality) => LearnQualityWeightOffset.GetValueOrDefault(quality);

    public UnitPlayerData AddPlayerUnitData(int id, Character.Data row, UnitState unit) => AddUnitData(new UnitPlayerData(), id, row, unit);

    public UnitEnemyData AddEnemyUnitData(int id, Character.Data row, UnitState unit) => AddUnitData(new UnitEnemyData(), id, row, unit);

    public void ExitBattle()
    {
        signs.Clear();
        itemPoolDic.Clear();
        modPool.Clear();
        modDrop.Clear();
        RewardVideoManager.Instance.BattleInterstitialDic.Clear();
    }

    T AddUnitData<T>(T record, int id, Character.Data row, UnitState unit) where T : UnitData
    {
        record.Init(id, row, unit);
        unitsData.Add(id, record);
        return record;
    }

    /// <summary>Chooses whom the player can rescue: the first of the chapter whom he hasn't rescued yet; one at least, whatever the limit.</summary>
    void ChooseSurvivors()
    {
        int limit = ABConfig.battleSurvivorShowMax.Open ? Constants.SURVIVOR_SHOW_MAX_B : Constants.SURVIVOR_SHOW_MAX;
        foreach (int survivor in Diff == EDiff.Elite ? chapterConfig.EliteDiffSurvivors : chapterConfig.NormalDiffSurvivors)
        {
            if (SurvivorManager.Instance.IsSurvivorUnlock(survivor)) continue;
            SurvivorShowList.Add(survivor);
            if (SurvivorShowList.Count >= limit) break;
        }
    }

    /// <summary>The factor on a door's values for a bonus. That counts twice, and in place of the basic 1: the tables are written for it.</summary>
    public static float DoorFactor(float delta) => (delta > 0 ? delta : 1) + delta;
}
