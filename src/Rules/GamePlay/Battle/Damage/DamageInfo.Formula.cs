/*
 * Computes a hit's damage in steps and broadcasts the record between them, so that listeners can
 * change its fields before the next step reads them. DamageValue decides on a miss, then takes the
 * enemy's way, with one number, or the player's, with one number for each element. It relies on
 * Set having cleared the results of the record's last use. Scale changes only the parts by
 * element, and SumUp must follow before FinalAtk is right again.
 */
using ConfigData;

namespace GamePlay.Battle;

// How much a hit takes.
public sealed partial class DamageInfo
{
    const float LeastLuck = 0.95f, MostLuck = 1.05f;

    /// <summary>Bonuses by element, for the call in hand.</summary>
    static readonly float[] delta = new float[6];

    /// <summary>Works out the damage by the whole formula, with its chances, and sets everything that hangs on them.</summary>
    public int DamageValue()
    {
        // Doors are never missed, and a target without a character counts with a chance of 0. A
        // miss ends here, before any message is sent.
        if (defender!.CharType != ECharType.Door && CommonUtils.CheckRatio(defender.GetChar()?.Prop.Miss ?? 0))
        {
            isMiss = true;
            return 0;
        }
        return attacker.race == ERace.Enemy ? EnemyDamage() : PlayerDamage();
    }

    /// <summary>
    /// Leaves the arrays by element alone; only FinalAtk and the returned number carry the result.
    /// </summary>
    int EnemyDamage()
    {
        CharState enemy = attacker.GetChar()!;
        DangerStage.Data stage = BattleManager.Instance.GetModule<PVEManager>()!.danger.curStageConfig;
        // Serves as an index, so the stage's lists need an entry for each enemy type that fights.
        int rank = (int)enemy.characterData.EnemyType;
        Send(MessageConst.BattleBeforeCalc);
        // Read after the message, so changes that listeners make to Prop count. With Atk 100,
        // AtkDelta 0.2, a chapter factor of 1.5 and a stage bonus of 0.1 it is 1.2 * 100 * 1.5 *
        // 1.1 = 198.
        float atk = MathF.Round((enemy.Prop.AtkDelta + 1) * enemy.Prop.Atk * BattleManager.Instance.data.chapterConfig.EnemyAtkDelta * (stage.Atk[rank] + 1));
        if (damageType == DamageType.Bullet) atk = MathF.Round(skill.Data.Atk * atk * skill.Data.Atk1);
        else if (damageType != DamageType.Effect) atk = MathF.Round(SourceFactor() * atk);

        critRatio = enemy.Prop.CritRatio + skill.Data.CritRatio + stage.CritRatio[rank];
        crit = enemy.Prop.Crit + skill.Data.Crit + stage.Crit[rank];
        isCrit = CommonUtils.CheckRatio(critRatio);
        // Set before the last message, because what listeners make of it is what gets returned.
        // Luck comes afterwards and is not part of FinalAtk.
        FinalAtk = (int)MathF.Round(MathF.Max(0, (isCrit ? crit : 1) * atk));
        Send(MessageConst.BattleLaterCalc);
        return (int)MathF.Round(Luck() * FinalAtk);
    }

    int PlayerDamage()
    {
        UnitNumerical numbers = attacker.unitNumerical;
        ESeriesType series = (ESeriesType)skill.Data.Series;
        // Set before the first message, unlike in EnemyDamage, so listeners can still change both
        // critical values.
        critRatio = skill.Data.CritRatio + numbers.SeriesCritRatio[series] + extendDamageData.critRatio;
        crit = skill.Data.Crit + numbers.SeriesCrit[series];
        if (attacker.camp == (int)Camp.Player && skill.Data.SkillId == (int)EWeaponType.MACHINE_GUN) crit += AccountManager.Instance.GetAllWeaponSkinCrit();
        Send(MessageConst.BattleBeforeCalc);

        CalcDelta();
        int weapon = skill.WeaponSkillId;
        ESeriesType weaponSeries = (ESeriesType)Skill.Get(weapon)!.Series;
        float extraAtk = attacker.race == ERace.Player ? attacker.data?.ExtAtk ?? 0 : 0, atkFactor;
        if (attacker is PetState pet)
        {
            // A pet has an attack of its own beside a share of its owner's, and all of that in its own element.
            extraAtk += PetManager.Instance.GetPetAtk(pet.petId) + PetManager.Instance.GetPetSeriesAtk(pet.petId);
            atkFactor = PetManager.Instance.GetPetAtkDelta(pet.petId);
            weaponSeries = series;
        }
        else atkFactor = WeaponManager.Instance.GetWeaponAtkDelta(weapon);
        // Fills only the slot of the skill's element; the others stay 0 unless a listener adds to
        // them.
        SerisAtk[(int)series] = extraAtk + numbers.GetBattleDmgByWeapon((EWeaponType)weapon, weaponSeries, atkFactor, stoneMagicAtkDelta, delta, damageType);
        Send(MessageConst.BattleMiddleCalc);

        // The copy comes after the message, so it includes what listeners did to SerisAtk, which
        // itself stays unscaled from here on.
        SerisAtk.CopyTo(FinalSerisDmg, 0);
        Scale(damageType == DamageType.Bullet ? skill.Data.Atk * skill.Data.Atk1 : SourceFactor());
        // The two are added, not multiplied: 1 and 0.2 give 1.2.
        Scale(damage.FinalDelta + extendDamageData.FinalDelta);
        isCrit = CommonUtils.CheckRatio(critRatio);
        if (isCrit) skill.OnAtkCrit(defender!, this);
        // A card may have taken it back.
        if (isCrit) Scale(MathF.Max(0, crit));
        // Grows with the hits already used: with PassNum 3, bulletHp 1 and PassAttenuation -0.2
        // the factor is -0.2 * 2 + 1 = 0.6.
        if (bullet is { Data.PassAttenuation: not 0 }) Scale(bullet.Data.PassAttenuation * (bullet.Data.PassNum - bulletHp) + 1);
        Scale(Luck() * numbers.RobotProperty!.AtkDelta);
        SumUp();
        if (attacker.CharType == ECharType.Survivor)
        {
            Scale(numbers.SurvivorAtkDelta);
            SumUp();
        }
        // The sum has to be ready by now, since ChangeFinalAtk divides by it.
        Send(MessageConst.BattleLaterCalc);
        return FinalAtk;
    }

    /// <summary>The factor on the attack that comes from what hit.</summary>
    float SourceFactor() => damageType switch
    {
        DamageType.Bomb => defender!.Id == bombObj!.targetId ? bombObj.data.BombAtk1 : bombObj.data.BombAtk2,
        DamageType.Trap => trapObj!.data.TrapAtk,
        DamageType.Buff => MathF.Abs(buffObj!.effect),
        _ => 1,
    };

    /// <summary>Works out, element by element, what the attacker deals more and the target takes less.</summary>
    void CalcDelta()
    {
        // Either side may have no character; its share is then 0.
        CharacterProperty.Data? own = attacker.GetChar()?.Prop, other = defender!.GetChar()?.Prop;
        bool isBomb = damageType == DamageType.Bomb;
        float plus = own == null ? 0 : own.AtkPlusDelta + (isBomb ? own.BombAtkPlusDelta : 0);
        float minus = other == null ? 0 : other.AtkMinusDelta + (isBomb ? other.BombAtkMinusDelta : 0);
        // With 0.2 and 0.1 from the attacker and 0.05 from the target, the element gets 0.25.
        for (int i = 0; i < delta.Length; i++) delta[i] = plus + At(own?.AtkPlusDeltaSeries, i) - minus - At(other?.AtkMinusDeltaSeris, i);

        // A row without series has an empty list.
        static float At(float[]? list, int i) => list != null && i < list.Length ? list[i] : 0;
    }

    void Scale(float factor)
    {
        for (int i = 0; i < FinalSerisDmg.Length; i++) FinalSerisDmg[i] *= factor;
    }

    /// <summary>
    /// Rounds up once, over the whole sum: parts of 10.2 and 0.1 give 11.
    /// </summary>
    void SumUp()
    {
        float sum = 0;
        foreach (float part in FinalSerisDmg) sum += part;
        FinalAtk = (int)MathF.Ceiling(sum);
    }

    void Send(int messageId) => MessageCenter.Broadcast(messageId, message);

    static float Luck() => Dice.Play.Float(LeastLuck, MostLuck);
}
