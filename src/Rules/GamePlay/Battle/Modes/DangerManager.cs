using ConfigData;

namespace GamePlay.Battle;

/// <summary>
/// Makes enemies stronger as the battle goes on: their level rises step by step. At certain levels a new stage begins, which adds to the health, attack
/// and speed of all.
/// </summary>
public sealed class DangerManager : IBattleModule
{
    ChapterTemplate.Data chapter = null!;

    /// <summary>Battle time until the next rise.</summary>
    float time;

    /// <summary>How far the enemies' level has come, as a share of the chapter's span.</summary>
    float upDelta;

    /// <summary>Double rises so far.</summary>
    int comboNum;

    /// <summary>The number of the next rise, from 1.</summary>
    public int lv { get; private set; } = 1;
    public int curStage { get; private set; } = 1;
    public DangerStage.Data curStageConfig { get; private set; } = null!;

    /// <summary>The level of enemies born now.</summary>
    public int curEnemyLv => chapter.EnemyInitLv + (int)MathF.Round(upDelta * chapter.EnemyMaxLv);

    /// <summary>The level that the player is shown.</summary>
    public int showEnemyLv => chapter.EnemyInitLv + (int)MathF.Round(upDelta * chapter.EnemyMaxLv * Constants.BATTLE_ENEMY_SHOW_LV_RATIO);
    public bool IsMaxStage => curStage >= DangerStage.Count;

    public override void Init(BattleArgs args)
    {
        base.Init(args);
        chapter = battleManager.data.chapterConfig;
        SetCurStage(1);
        time = DangerLv.Get(lv)!.Time;
    }

    public void SetCurStage(int stage)
    {
        curStage = stage;
        curStageConfig = DangerStage.Get(stage)!;
    }

    public void EnemyLvUp()
    {
        int before = curEnemyLv, stageBefore = curStage;
        float rise = Utils.RandomValue(DangerLv.Get(lv)!.UpDelta);
        if (before <= chapter.EnemyMaxLv) upDelta += rise;
        int after = curEnemyLv;
        for (int stage = 1; stage <= DangerStage.Count; stage++)
            if ((float)after / chapter.EnemyMaxLv >= DangerStage.Get(stage)!.Proportion) SetCurStage(stage);
        if (curStage != stageBefore) AudioMgr.Instance.PlaySound("danger");
        lv++;
        if (after != before) MessageCenter.Broadcast(MessageConst.BattleDangerChanged, MessageCenter.NoArgs);
        DLog.LogFormat("危险等级管理器 危险阶段:{0} , 危险等级:{1}, 怪物等级提升:{2}", curStage, lv, after);
    }

    public override void Update(float dt)
    {
        int last = DangerLv.Count;
        if (lv >= last) return;
        time -= dt;
        if (time > 0) return;
        // One rise before the last there is no room for two.
        if (lv + 1 < last && comboNum < chapter.EnemyLvComboMaxCount && CommonUtils.CheckRatio(DangerLv.Get(lv)!.ComboRatio))
        {
            EnemyLvUp();
            comboNum++;
        }
        EnemyLvUp();
        time = DangerLv.Get(lv)!.Time;
    }

    public override void FixedUpdate(float dt) { }
    public override void ExitBattle() { }
}
