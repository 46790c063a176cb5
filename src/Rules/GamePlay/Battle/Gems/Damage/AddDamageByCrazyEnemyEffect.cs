/*
 * Adds a bonus to own hits while the danger is at its last stage, which is looked up again at each
 * hit.
 */
namespace GamePlay.Battle;

/// <summary>More damage at the last danger stage.</summary>
[GemEffect("AddDamageByCrazyEnemyEffect")]
public sealed class AddDamageByCrazyEnemyEffect : ParamGemEffect<AddDamageByCrazyEnemyEffect.Data>
{
    public override void OnCreate(GemEffectCreateData createData)
    {
        base.OnCreate(createData);
        // The handler reads the danger from PVEManager and relies on that module being there, so
        // it is not registered in PVP.
        if (BattleManager.Instance.battleType != EBattleType.PVP) OnDamage(MessageConst.BattleBeforeCalc, OnBattleBeforeCalc);
    }

    void OnBattleBeforeCalc(DamageInfo info)
    {
        if (!BattleManager.Instance.GetModule<PVEManager>()!.danger.IsMaxStage || !IsOwn(info)) return;
        info.stoneMagicAtkDelta += data.atkDelta;
        DLog.LogFormat("对已狂暴的敌人（危险阶段4）伤害+{0:P0}", data.atkDelta);
    }

    public record struct Data
    {
        public float atkDelta;
    }
}
