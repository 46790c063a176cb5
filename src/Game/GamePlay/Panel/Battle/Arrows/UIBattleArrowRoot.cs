using GamePlay.Battle;

namespace GamePlay.Panel;

/// <summary>Points at what the player can't see: the landing place, or the boss while there is one, new enemies, and who is left in a match.</summary>
public sealed class UIBattleArrowRoot : UIItemBase
{
    readonly List<int> shownBorns = [];
    readonly Queue<UIBattleArrowWaveItem> cacheWaveList = new();
    [Child] UIBattleArrowExtractionItem goExtraction = null!;
    [Child] UIBattleArrowBossItem goBoss = null!;
    [Child] UIItemGroupLogic<UIBattleArrowWaveItem> goWaveGroup = null!;
    BattleManager battleManager = null!;
    bool isBoss;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new()
    {
        [MessageConst.BossBorned] = OnBossBorned,
        [MessageConst.BossKilled] = OnBossKilled,
        [MessageConst.BattleUnitDead] = OnUnitDead,
    };

    /// <summary>What marks the landing place while it is in sight.</summary>
    public SceneObject Marker => goExtraction.Marker;

    public void Init()
    {
        battleManager = BattleManager.Instance;
        isBoss = false;
        goExtraction.Init();
        goBoss.Init();
        goBoss.SetActive(false);
        // Its first frame tells where it stands. Until then it would show in the middle of the screen.
        goExtraction.SetActive(false);
    }

    public override void Update(float elapsed)
    {
        if (isBoss) goBoss.Update(elapsed);
        // While a boss lives, the landing place only shows when somebody calls the ship.
        bool isShown = battleManager is { IsFinish: false, data.isWaitExtraction: false } && (!isBoss || battleManager.data.extractionCall > 0);
        goExtraction.SetActive(isShown);
        if (isShown) goExtraction.Update(elapsed);
        goWaveGroup.Update(elapsed);
    }

    public void OnWaveBorn(int bornId)
    {
        if (shownBorns.Contains(bornId)) return;
        if (cacheWaveList.TryDequeue(out UIBattleArrowWaveItem? item)) item.SetActive(true);
        else item = goWaveGroup.AddItem();
        shownBorns.Add(bornId);
        item.Init(goWaveGroup.RectTrans!, bornId, OnWaveShowFinish);
    }

    void OnWaveShowFinish(UIBattleArrowWaveItem item)
    {
        shownBorns.Remove(item.BornId);
        cacheWaveList.Enqueue(item);
    }

    void OnBossBorned(object[] args) => PointAt((EnemyCharState)args[0]);

    /// <summary>A match's last opponent has an arrow like a boss.</summary>
    void OnUnitDead(object[] args)
    {
        if (battleManager.GetModule<PVPManager>()?.LastOpponent is not { } last) return;
        if (last.dead) OnBossKilled(args);
        else PointAt(last);
    }

    void PointAt(CharState one)
    {
        isBoss = true;
        goBoss.SetTarget(one);
    }

    void OnBossKilled(object[] args)
    {
        isBoss = false;
        goBoss.SetActive(false);
    }

    /// <summary>
    /// Places the arrows once the camera has moved. Earlier, what marks a place of the map would twitch whenever a frame takes long.
    /// It belongs on the panel: the landing place's mark may show while the arrows are hidden.
    /// </summary>
    public sealed class FrameEnd : Component
    {
        public UIBattleArrowRoot Root { get; set; } = null!;

        protected override void OnLateFrame() => Root.Update(Time.Delta);
    }
}
