/*
 * Adds a bonus to own hits before the last danger stage, the counterpart of
 * AddDamageByCrazyEnemyEffect: outside PVP, a unit with both gets just one of the two on an own
 * hit.
 */
namespace GamePlay.Battle;

/// <summary>More damage until the last danger stage.</summary>
[GemEffect("AddDamageByNoCrazyEnemyEffect")]
public sealed class AddDamageByNoCrazyEnemyEffect : ParamGemEffect<AddDamageByNoCrazyEnemyEffect.Data>
{
    public override void OnCreate(GemEffectCreateData createData)
    {
        base.OnCreate(createData);
        if (BattleManager.Instance.battleType != EBattleType.PVP) OnDamage(MessageConst.BattleBeforeCalc, OnBattleBeforeCalc);
    }

    void OnBattleBeforeCalc(DamageInfo info)
    {
        if (BattleManager.Instance.GetModule<PVEManager>()!.danger.IsMaxStage || !IsOwn(info)) return;
        info.stoneMagicAtkDelta += data.atkDelta;
        DLog.LogFormat("对未狂暴的敌人（危险阶段1-3）伤害+{0:P0}", data.atkDelta);
    }

    public record struct Data
    {
        public float atkDelta;
    }
}
