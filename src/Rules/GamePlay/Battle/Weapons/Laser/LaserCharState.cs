using ConfigData;

namespace GamePlay.Battle;

/// <summary>A laser that hangs over its hero, turns to whom it burns, and goes as soon as its time is over.</summary>
[Char("LaserCharState")]
public sealed class LaserCharState : HelperCharState
{
    /// <summary>The distance between two lasers side by side.</summary>
    const float Spacing = 0.6f;

    /// <summary>The greatest distance of a laser from the middle.</summary>
    const float Widest = 1.75f;

    /// <summary>The height of all lasers but the second over the hero's head.</summary>
    const float Low = 0.7f;

    /// <summary>The height of the second laser, right above the first one.</summary>
    const float High = 1.5f;

    /// <summary>How much higher than it is a laser is drawn: over the hero's life bar.</summary>
    const float Raised = 1.2f;

    /// <summary>The distance to its place within which a laser stays where it is.</summary>
    const float Arrived = 0.1f;

    /// <summary>The laser's own place over the hero's head.</summary>
    Vector2 addPos;

    /// <summary>The laser goes where its hero goes.</summary>
    public bool FollowOwner;

    public override bool IsFlying => true;

    protected override bool CanLeave => true;

    public override void Init(int id, Character.Data data, InitArg arg)
    {
        base.Init(id, data, arg);
        mainSkill.FinishCD();
    }

    public override void OnBorn(InitArg arg)
    {
        base.OnBorn(arg);
        curState = EUnitState.Idle;
    }

    public override void SetSummonIndex(int index, int allCount)
    {
        float middle = index / 2 * Spacing, x = Dice.Play.Float(middle - 0.1f, middle + 0.1f) % Widest;
        addPos = new(index % 2 == 0 ? -x : x, index == 1 ? High : Low);
        SetPosition(OverHead(addPos));
        // Drawn twice as far from the middle as they are, or they would overlap.
        transAnimator!.LocalPosition = new(addPos.X, Raised);
    }

    public override void OnUpdate(float deltaTime)
    {
        base.OnUpdate(deltaTime);
        if (isReleased) return;
        if (FollowOwner && player != null) Follow(OverHead(addPos), player.RealSpeed * deltaTime);
        Aim();
    }

    public override void Kill()
    {
        base.Kill();
        curState = EUnitState.Dead;
        OnRelease();
    }

    public override void StartIdle() => transAnimator!.LocalAngle = 0;

    void Follow(Vector2 place, float way)
    {
        Vector2 rest = place - GetPosition();
        if (rest.Length() > Arrived) SetPosition(GetPosition() + Utils.Direction(rest) * way);
    }

    /// <summary>Only the figure turns.</summary>
    void Aim()
    {
        SceneObject figure = transAnimator!;
        if (FirstBeam() is not { } beam)
        {
            StartIdle();
            return;
        }
        if (beam.target is not { dead: false } target) return;
        Vector2 way = target.PointAt(Constants.BATTLE_POINT_AIM_KEY) - figure.Position;
        TurnTo(way.X, Past);
        figure.LocalAngle = Utils.AngleFromUp(way) + (faceSide == EFaceSide.Right ? 90 : -90);
    }

    /// <summary>The stretch that leaves the laser itself: those behind it stand before it in the list.</summary>
    LaserBullet? FirstBeam()
    {
        foreach (BulletState bullet in mainSkill.fireBulletList)
            if (bullet is LaserBullet { Index: 0 } beam) return beam;
        return null;
    }
}
