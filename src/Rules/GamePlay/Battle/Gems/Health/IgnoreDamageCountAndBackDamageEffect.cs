/*
 * Cancels the first hits on the hero of the owner's side and strikes back at their dealer.
 * OnCreate hooks the handler into the later damage step, where it zeroes the hit and counts it.
 */
namespace GamePlay.Battle;

/// <summary>The first hits on the hero do nothing to him, and hurt whoever dealt them.</summary>
[GemEffect("IgnoreDamageCountAndBackDamageEffect")]
public sealed class IgnoreDamageCountAndBackDamageEffect : ParamGemEffect<IgnoreDamageCountAndBackDamageEffect.Data>
{
    /// <summary>
    /// Hits cancelled so far, while data.ignoreCount is the limit: with a limit of 2 the third hit
    /// passes.
    /// </summary>
    int ignoreCount;

    public override void OnCreate(GemEffectCreateData createData)
    {
        base.OnCreate(createData);
        OnDamage(MessageConst.BattleLaterCalc, OnBattleLaterCalc);
    }

    void OnBattleLaterCalc(DamageInfo info)
    {
        if (!IsOurHero(info.defender) || data.ignoreCount <= ignoreCount) return;
        info.ChangeFinalAtk(0);
        ignoreCount++;
        // Depends on the hero's attack, not on the hit: Atk 200 and a share of 0.5 take 100
        // health.
        int back = (int)MathF.Round(info.defender!.unitNumerical.Atk * data.backDamageDelta);
        info.attacker.ModResource(new(-back, 0));
        ShowImmune(info.defender);
        DLog.LogFormat("角色前{0}次免伤，并对敌人造成角色攻击力{1:P0}伤害{2}", data.ignoreCount, data.backDamageDelta, back);
    }

    public record struct Data
    {
        public float ignoreCount, backDamageDelta;
    }
}
