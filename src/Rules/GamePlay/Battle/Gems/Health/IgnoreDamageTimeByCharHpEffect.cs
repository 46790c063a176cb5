/*
 * Makes the hero of the owner's side immune for data.ignoreTime after a hit finds his health below
 * a quarter. One handler sees each hit on him and zeroes it, opens the immune time or leaves it
 * alone; a battle timer ends that time.
 */
namespace GamePlay.Battle;

/// <summary>Once in a battle, when the hero is nearly dead, nothing hurts him for a while.</summary>
[GemEffect("IgnoreDamageTimeByCharHpEffect")]
public sealed class IgnoreDamageTimeByCharHpEffect : ParamGemEffect<IgnoreDamageTimeByCharHpEffect.Data>
{
    const float HpRate = 0.25f;

    /// <summary>
    /// opened stays true and so prevents a second immune time; isOpen is true only until the timer
    /// fires.
    /// </summary>
    bool opened, isOpen;

    public override void OnCreate(GemEffectCreateData createData)
    {
        base.OnCreate(createData);
        OnDamage(MessageConst.BattleLaterCalc, OnBattleLaterCalc);
    }

    void OnBattleLaterCalc(DamageInfo info)
    {
        if (!IsOurHero(info.defender)) return;
        if (isOpen)
        {
            info.ChangeFinalAtk(0);
            ShowImmune(info.defender!);
        }
        else if (!opened && info.defender!.GetChar()!.HpRate < HpRate)
        {
            // The hit that gets here keeps its damage; zeroing starts with the next one.
            BattleTimerMgr.AddSingleTimer(data.ignoreTime, () => isOpen = false, debugKey: nameof(IgnoreDamageTimeByCharHpEffect));
            opened = isOpen = true;
        }
        else
        {
            return;
        }
        DLog.LogFormat("角色血量低于{0:P0},将所有受到的伤害归0,{1}秒内有效", HpRate, data.ignoreTime);
    }

    public record struct Data
    {
        public float ignoreTime;
    }
}
