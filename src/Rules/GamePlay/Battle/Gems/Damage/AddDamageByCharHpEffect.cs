/*
 * Adds a bonus to our hero's hits while his health is low, read anew at each hit, so healing ends
 * it.
 */
namespace GamePlay.Battle;

/// <summary>Who is nearly dead hits harder.</summary>
[GemEffect("AddDamageByCharHpEffect")]
public sealed class AddDamageByCharHpEffect : ParamGemEffect<AddDamageByCharHpEffect.Data>
{
    const float HpRate = 0.3f;

    public override void OnCreate(GemEffectCreateData createData)
    {
        base.OnCreate(createData);
        OnDamage(MessageConst.BattleBeforeCalc, OnBattleBeforeCalc);
    }

    void OnBattleBeforeCalc(DamageInfo info)
    {
        // The limit itself is excluded: at exactly 0.3 there is no bonus, just below it the whole
        // of it.
        if (!IsOurHero(info.attacker) || info.attacker.GetChar()!.HpRate >= HpRate) return;
        info.stoneMagicAtkDelta += data.atkDelta;
        DLog.LogFormat("角色血量不足{0:P0}时，造成的所有伤害+{1:P0}", HpRate, data.atkDelta);
    }

    public record struct Data
    {
        public float atkDelta;
    }
}
