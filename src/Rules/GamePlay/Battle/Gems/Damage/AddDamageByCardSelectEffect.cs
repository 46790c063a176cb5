/*
 * Counts the cards picked and turns the count into a damage bonus for our hero's hits;
 * OnCardSelected raises the count, OnBattleBeforeCalc reads it and Reset clears it.
 */
namespace GamePlay.Battle;

/// <summary>Each card that is picked adds to the damage.</summary>
[GemEffect("AddDamageByCardSelectEffect")]
public sealed class AddDamageByCardSelectEffect : ParamGemEffect<AddDamageByCardSelectEffect.Data>
{
    const float ShowTime = 1.5f;

    int selectCount;

    public override void OnCreate(GemEffectCreateData createData)
    {
        base.OnCreate(createData);
        Subscribe(MessageConst.BattleCardSelected, OnCardSelected);
        OnDamage(MessageConst.BattleBeforeCalc, OnBattleBeforeCalc);
    }

    public override void Reset() => selectCount = 0;

    void OnCardSelected(object[] args)
    {
        // Counted before the effect is looked up: without a hero or a pooled effect only the show
        // is skipped, not the bonus.
        selectCount++;
        if (BattleManager.Instance.units.GetPlayerChar()?.GetSpinePoint(Constants.BATTLE_POINT_MIDDLE_KEY) is not { } middle) return;
        if (PoolManager.Get(Constants.ATK_UP_EFFECT, EPoolType.Battle) is not { } effect) return;
        effect.SetParent(middle, false);
        effect.ResetPlace();
        TimerMgr.Instance.AddSingleTimer(ShowTime, () => PoolManager.Release(effect));
    }

    void OnBattleBeforeCalc(DamageInfo info)
    {
        if (!IsOurHero(info.attacker)) return;
        // Three cards at 0.05 each add 0.15; the log line below names the share of a single card.
        info.stoneMagicAtkDelta += data.atkDelta * selectCount;
        DLog.LogFormat("战斗中,每选择一张卡牌,角色造成的伤害+{0:P0}", data.atkDelta);
    }

    public record struct Data
    {
        public float atkDelta;
    }
}
