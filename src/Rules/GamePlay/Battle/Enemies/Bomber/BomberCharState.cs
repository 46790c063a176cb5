using ConfigData;

namespace GamePlay.Battle;

/// <summary>The bomber (2006), who runs at the hero and blows himself up; he does so whenever he dies.</summary>
[Char("BomberCharState")]
public sealed class BomberCharState : SecondSkillCharState<BomberSkill, BomberCharState_Skill2>
{
    /// <summary>How many times as long as the distance to his prey a bomber's way may be: up a ladder it has a corner.</summary>
    const float Detour = 1.5f;

    /// <summary>The distance to the prey at which the way's end counts as being there.</summary>
    const float Arrived = 1;

    /// <summary>Nothing turns the bomber back any more.</summary>
    bool isSprinting;

    /// <summary>The way of the bomber's last sprint.</summary>
    public RoadWalk Sprint { get; } = new();

    protected override bool IsAtWork => isSprinting || base.IsAtWork;

    public override void Init(int id, Character.Data data, InitArg arg)
    {
        base.Init(id, data, arg);
        Warn(false);
    }

    /// <summary>Shows the ground that the bomber's blast reaches.</summary>
    public void Warn(bool isOn) => refCollector?.GetObj<SceneObject>("Warning")?.SetActive(isOn);

    public override void Kill()
    {
        Warn(false);
        secondSkill.OnTrigger();
        base.Kill();
    }

    protected override void FixCurState()
    {
        if (isSprinting) return;
        if (mainSkill.isFire)
        {
            // A bite comes to its end first: that would stop him in his sprint.
            RunFixedState(EUnitState.Attack, mainSkill);
            return;
        }
        EUnitState main = GetFixedState(mainSkill);
        UnitState? near = target;
        EUnitState second = GetFixedState(secondSkill);
        if (second == EUnitState.Attack && !LeadsTo(target!)) second = EUnitState.Idle;
        if (second == EUnitState.Attack)
        {
            StartSecondAttack();
        }
        else if (main == EUnitState.Attack || near is DoorState)
        {
            // Between two blows at a door he stands before it: his way to the hero would lead him against it.
            target = near ?? target;
            RunFixedState(main, mainSkill);
        }
        else
        {
            // Nor does he leave whom he bites.
            target ??= near;
            RunFixedState(second, secondSkill);
        }
    }

    /// <summary>Whether the way to somebody is short enough for a sprint. Behind a locked door he may be near, and yet all round the house.</summary>
    bool LeadsTo(UnitState prey)
    {
        Vector2 place = prey.GetPosition();
        Sprint.Find(charObj!.seeker!, GetPosition(), place);
        return Sprint.End is { } end && Vector2.Distance(end, place) < Arrived && Sprint.LengthFrom(GetPosition()) < secondSkill.FindRange * Detour;
    }

    protected override void StartSecondAttack()
    {
        isSprinting = true;
        base.StartSecondAttack();
    }
}
