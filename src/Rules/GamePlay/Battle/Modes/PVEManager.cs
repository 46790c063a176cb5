using ConfigData;
using GamePlay.Guide.Base;

namespace GamePlay.Battle;

/// <summary>A run through a chapter: win by holding out at the extraction point, lose by dying.</summary>
public sealed class PVEManager : IBattleModule
{
    /// <summary>The battle that teaches the game.</summary>
    const int TutorialChapter = 0;

    /// <summary>This battle counts as a defeat already: the hero may be revived, and fall again.</summary>
    bool failCounted;

    public DangerManager danger { get; private set; } = null!;
    public WaveManager waveManager { get; private set; } = null!;
    public BattleModTaskManager modTask { get; private set; } = null!;

    /// <summary>The hero has found all batteries: the ship fetches him and his loot from anywhere.</summary>
    public bool CanFlyHome => battleManager.units.GetPlayerChar()?.bagState.GetMoneyCount(EBattleMoneyId.Battery) >= Constants.BATTERY_MAX;

    public override void Init(BattleArgs args)
    {
        base.Init(args);
        danger = battleManager.AddModule<DangerManager>();
        waveManager = battleManager.AddModule<WaveManager>();
        modTask = battleManager.AddModule<BattleModTaskManager>();
        danger.Init(args);
        waveManager.Init(args);
        modTask.Init(args);
    }

    public override void PreLoadEnd()
    {
        if (args.chapterId == TutorialChapter) GuideMgr.Instance.OpenGuide(GuideConst.GuideId.RefreshEnemy);
        GuideMgr.Instance.CheckGuideStart();
        if (ABConfig.petABConfig.Open) SpawnPets();
    }

    /// <summary>Begins the wait for the ship, which the hero has called.</summary>
    public void StartExtraction()
    {
        SceneObject flare = PoolManager.Get(Constants.SIGNAL_FLARE_PREFAB, EPoolType.Battle)!;
        flare.SetParent(BattleRoot.GetLayer(EBattleLayer.HitNum));
        flare.ResetPlace();
        flare.Position = battleManager.mapObj.transExtraction.Position;
        battleManager.data.isWaitExtraction = true;
        battleManager.mapObj.LadderLock();
        battleManager.mapObj.StartExtraction(flare);
        MessageCenter.Broadcast(MessageConst.StartExtraction, MessageCenter.NoArgs);
        AudioMgr.Instance.PlaySound("SignalFlare");
    }

    public void Win()
    {
        if (battleManager.IsFinish) return;
        BattleData data = battleManager.data;
        battleManager.IsFinish = true;
        battleManager.Pause();
        modTask.BringPrize();
        data.isWaitExtraction = false;
        MessageCenter.Broadcast(MessageConst.ExtractionArrive, MessageCenter.NoArgs);
        ChapterManager.Instance.AddChapterExtractionArriveCount(data.ChapterId);
        ChapterManager.Instance.ResetChapterFailCount(data.ChapterId);
        battleManager.mapObj.OnExtractionArrive(battleManager.Win(UnlockNextChapter));
    }

    /// <param name="isBattery">The hero flew home early with all batteries; that is no defeat.</param>
    public void Fail(bool isBattery)
    {
        if (battleManager.IsFinish) return;
        BattleData data = battleManager.data;
        battleManager.IsFinish = true;
        battleManager.Pause();
        if (!isBattery && !failCounted && !data.DebugMap)
        {
            failCounted = true;
            ChapterManager.Instance.AddChapterFailCount(data.ChapterId);
        }
        if (isBattery) modTask.BringPrize();
        BattleManager.Lose(isBattery);
    }

    public override void Update(float dt) { }

    public override void FixedUpdate(float dt)
    {
        BattleData data = battleManager.data;
        if (!data.isWaitExtraction) return;
        data.extractionWaitTime += dt;
        if (data.extractionWaitTime >= Constants.EXTRACTION_WAIT_TIME) Win();
    }

    public override void ExitBattle() { }

    /// <summary>Brings the pets. Each follows the hero, learns its cards, and teaches him his. He begins with the health that they give, too.</summary>
    void SpawnPets()
    {
        PlayerCharState player = battleManager.units.GetPlayerChar()!;
        int index = 0;
        foreach (PetData pet in PetManager.Instance.GetSeatedPetData())
        {
            Pet.Data row = Pet.Get(pet.id)!;
            UnitState? unit = battleManager.units.AddChar(Character.Get(row.CharId)!, new()
            {
                bornId = args.bornId,
                petId = pet.id,
                camp = (int)Camp.Player,
                numerical = NumericalManager.Instance.unitNumerical,
                petIndex = ++index,
            });
            foreach (int card in pet.GetUnlockChooseIds()) unit?.Learn(card, true);
            if (BattleLearn.Exist(row.TalentChooseId)) player.Learn(row.TalentChooseId, true);
            foreach (int card in pet.GetUnlockOwnerChooseIds()) player.Learn(card, true);
            player.RestProp(1);
        }
    }

    /// <summary>Opens the next chapter when enough survivors of this one are rescued, now and before. The last one is finished when all are home.</summary>
    void UnlockNextChapter()
    {
        int chapter = battleManager.data.ChapterId;
        if (ChapterManager.Instance.ChapterId != chapter) return;
        string table = ABConfig.chapter.GetChapterName();
        bool isLast = !ChapterTemplate.ExistClassRow(table, chapter + 1);
        if (isLast && ChapterManager.Instance.HiddenNum > 0) return;
        (int rescued, int all) = SurvivorManager.Instance.GetChapterUnlockCount(chapter);
        int needed = isLast ? all : ExcelUtils.GetUnlockSurvivorNum(ChapterTemplate.Get(table, chapter + 1)!);
        if (rescued + battleManager.units.GetPlayerChar()!.data.SurvivorNum >= needed) ChapterManager.Instance.AddChapter();
    }
}
