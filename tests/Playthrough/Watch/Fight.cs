using System.Numerics;
using ConfigData;
using Engine;
using Engine.Physics;
using GamePlay.Battle;

namespace Playthrough;

/// <summary>Whether somebody fights as he should.</summary>
static class Fight
{
    /// <summary>Whoever is nearer to the end of his reach may wait for his prey to come on.</summary>
    const float Within = 0.9f;

    /// <summary>So near, counted sideways, nobody has to turn.</summary>
    const float Near = 0.6f;

    public static bool LooksAway(Seen one)
    {
        // Other weapons fire by themselves, wherever he looks.
        if (one.Dashes
            || one.One.skills.Find(skill => skill is { isFire: true, rounding: true } && skill.Data.Anim == one.Movement) is not { target: { dead: false } target })
            return false;
        float way = target.GetPosition().X - one.Place.X;
        return MathF.Abs(way) > Near && way > 0 != (one.One.faceSide == EFaceSide.Right);
    }

    /// <summary>He could strike or shoot, and somebody is there for it.</summary>
    public static bool IsIdle(CharState one)
    {
        if (!CanStrike(one) || one.skills.Exists(static skill => skill.isFire)) return false;
        foreach (SkillObj skill in one.skills)
            if (skill.IsCdFinish && !skill.isDestroy && HasPrey(one, skill)) return true;
        return false;
    }

    static bool CanStrike(CharState one)
    {
        bool isComingIn = !one.isInited || one.curState == EUnitState.Born && one is not PetState;
        if (isComingIn || !one.controlState.canUseSkill) return false;
        bool isOnHisWay = one.IsClimbing || one is PlayerCharState { IsStanding: false };
        bool isAsleep = one is EnemyCharState && !Ways.IsAwake(one);
        return !isOnHisWay && !isAsleep;
    }

    /// <summary>The game's own search may throw dice, and so change the battle.</summary>
    static bool HasPrey(CharState one, SkillObj skill)
    {
        if (skill.Data.FindType is not [EFindTarget.Nearly or EFindTarget.NearlyOnFloor or EFindTarget.OnlyPlayer, ..]
            || skill.Data.CheckTrigger.Contains(ECheckTrigger.Prohibit))
            return false;
        foreach (UnitState unit in BattleManager.Instance.units.units.Values)
        {
            if (unit is CharState prey && UnitManager.CheckUnitCanFind(unit, skill) && skill.ReachesHeightOf(prey)
                && UnitManager.GetDistance(one.GetFixedPosition(), unit, 0) < Within * skill.Data.AtkRange && IsFree(one.GetFixedPosition(), prey.GetFixedPosition())
                && (one is not RobotCharState robot || robot.CanFight(prey))) return true;
        }
        return false;
    }

    /// <summary>Neither a wall nor a locked door is in between.</summary>
    static bool IsFree(Vector2 from, Vector2 to)
    {
        float distance = Vector2.Distance(from, to);
        return distance == 0 || !Space.Cast(from, (to - from) / distance, distance, out _, Layers.Mask(Constants.LAYER_GROUND, Constants.LAYER_BLOCK_TO_PLAYER));
    }
}
