using ConfigData;
using GamePlay.Battle;

namespace Playthrough;

/// <summary>The wait for the ship. Times are in battle seconds.</summary>
sealed class LastStand
{
    const int Rifle = (int)EWeaponType.MACHINE_GUN;

    float lastFoeAt;

    /// <summary>When he called it; 0 when he never did.</summary>
    public double CalledAt { get; private set; }

    /// <summary>The longest time in which nobody was within his reach, from the call until the ship had come.</summary>
    public double Lull { get; private set; }

    public void Look(float now)
    {
        if (BattleManager.Instance is not { inBattle: true, data.isWaitExtraction: true } battle || battle.units.GetPlayerChar() is not { dead: false } hero)
            return;
        if (CalledAt == 0)
        {
            CalledAt = Math.Round(now);
            lastFoeAt = now;
        }
        if (hero.GetSkillObj(Rifle) is { } rifle && battle.units.units.Values.Any(unit => UnitManager.CheckUnitCanFind(unit, rifle)
            && UnitManager.GetDistance(hero.GetPosition() + hero.Offset, unit, 0) < rifle.FindRange)) lastFoeAt = now;
        Lull = Math.Max(Lull, Math.Round(now - lastFoeAt, 1));
    }
}
