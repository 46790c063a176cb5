using System.Numerics;
using GamePlay.Battle;

namespace Playthrough;

/// <summary>What one sees of somebody: how he is in this frame, and what he did in the last seconds. Times are battle seconds.</summary>
sealed class Seen
{
    /// <summary>Whoever turns, changes his movement or is steered so often in <see cref="Often.Span"/> fidgets.</summary>
    public const int ManySteps = 3;
    const int ManyTurns = 6, ManyChanges = 12;

    /// <summary>His speed is that of so many seconds: physics steps and frames come in turns.</summary>
    const float Blur = 0.1f;

    /// <summary>Nobody gets further with a frame, and so much further in each second of it.</summary>
    const float Stride = 0.8f, Fastest = 25;

    const float Dash = 5;

    readonly Often steered, turns = new(ManyTurns), changes = new(ManyChanges);
    EFaceSide side;
    UnitState? prey;
    Vector2 command;
    bool wasDriving;
    (int, int) health;
    float dashedAt = float.NegativeInfinity;

    /// <param name="one">Who it is.</param>
    /// <param name="steered">When the hero was steered elsewhere.</param>
    public Seen(CharState one, Often steered)
    {
        (One, this.steered, Place, side) = (one, steered, one.GetPrefabPosition(), one.faceSide);
        if (one is PlayerCharState { isMainPlayer: true } hero) Chore = new(hero);
    }

    public CharState One { get; }

    /// <summary>Of the player's hero.</summary>
    public Chore? Chore { get; }

    public float Now { get; private set; }
    public Vector2 Place { get; private set; }

    /// <summary>Units a second, since this movement began.</summary>
    public Vector2 Speed { get; private set; }

    /// <summary>With a frame he was further on than anybody can be.</summary>
    public bool HasLeapt { get; private set; }

    /// <summary>What his body does.</summary>
    public string Movement { get; private set; } = "";

    /// <summary>It looks as if he ran, or as if he stood.</summary>
    public bool Runs { get; private set; }
    public bool Rests { get; private set; }

    /// <summary>When his health changed last, or how much he can have.</summary>
    public float HurtAt { get; private set; }

    /// <summary>He needs a floor.</summary>
    public bool Walks => Ways.IsOut(One) && !One.IsFlying && !IsFalling;

    /// <summary>Somebody has knocked him back, or he falls: he can't help it.</summary>
    public bool IsPushed => One.charObj?.charRigidbody2D is { } body && body.Velocity.LengthSquared() > 0.01f;

    /// <summary>He has just run faster than anybody walks. Whoever does so in an attack looks where he goes.</summary>
    public bool Dashes => Now - dashedAt < 2;

    /// <summary>The hero is steered to and fro, and whoever goes with him, or after him, does the same.</summary>
    public bool Dithers => steered.Is(Now);

    /// <summary>Again and again. A boss fills the screen: he takes his time, whatever the hero does.</summary>
    public bool Turns => turns.Is(Now) && (!Dithers || One is EnemyCharState { isBoss: true });
    public bool Changes => changes.Is(Now) && !Dithers;

    /// <summary>When the hero drops a floor, his pets leap after him.</summary>
    bool IsFalling => One is PlayerCharState && One.CharRigidbody2D.Velocity.Y < -0.5f
        || One is PetState && (Speed.Y < -Dash || BattleManager.Instance.units.GetPlayerChar() is { IsFalling: true });

    /// <summary>Takes in a frame.</summary>
    /// <param name="now">When it is.</param>
    /// <param name="seconds">How long it was.</param>
    public void Look(float now, float seconds)
    {
        Now = now;
        // His vehicle has burst, and he with it came down from his seat.
        if (wasDriving && !One.isInVehicle) Skip();
        wasDriving = One.isInVehicle;
        Vector2 way = One.GetPrefabPosition() - Place;
        Place += way;
        if (way.Length() > Stride + Fastest * seconds) HasLeapt |= !Looks.Fades(One) && (Ways.IsOut(One) || One.curState == EUnitState.Born);
        else Speed += (way / seconds - Speed) * MathF.Min(seconds / Blur, 1);
        if (Speed.LengthSquared() > Dash * Dash) dashedAt = now;
        bool isSteered = IsSteered();
        string movement = Looks.MovementOf(One);
        if (One.faceSide != side) LookRound(isSteered);
        if (!ReferenceEquals(movement, Movement))
        {
            // Each shot is a movement of its own.
            bool isShot = One.skills.Exists(skill => skill.Data.Anim == movement || skill.Data.Anim == Movement);
            Movement = movement;
            Speed = Vector2.Zero;
            Runs = Starts("run");
            Rests = Starts("idle") || Starts("search") || Starts("crouch");
            if (!isSteered && !isShot) changes.Add(now);
        }
        if ((One.resource.hp, One.chaProp.hp) is var current && current != health) (health, HurtAt) = (current, now);
        Chore?.Look();
    }

    /// <summary>The battle has stood still: wherever he is now, he hasn't run there.</summary>
    public void Skip() => Place = One.GetPrefabPosition();

    /// <summary>He has been asked about all that he did.</summary>
    public void Forget()
    {
        HasLeapt = false;
        Chore?.Forget();
    }

    /// <summary>Whoever fights turns from one to the next.</summary>
    void LookRound(bool isSteered)
    {
        side = One.faceSide;
        UnitState? before = prey;
        SkillObj? skill = One.skills.Find(static skill => skill is { isFire: true, target: not null });
        prey = One switch
        {
            EnemyCharState foe => foe.target,
            // A beam goes on from one to the next by itself.
            LaserCharState when skill?.fireBulletList is [var beam, ..] => beam.target,
            _ => skill?.target,
        };
        if (!isSteered && (before == null || prey == null || prey == before)) turns.Add(Now);
    }

    bool Starts(string name) => Movement.StartsWith(name, StringComparison.Ordinal);

    bool IsSteered()
    {
        if (One is not PlayerCharState { isMainPlayer: true } hero) return false;
        if (hero.MoveCommand != command) steered.Add(Now);
        command = hero.MoveCommand;
        return command != Vector2.Zero;
    }
}
