using ConfigData;
using GamePlay.Battle;
using GamePlay.Panel;

namespace Game.Tests.Battle;

/// <summary>
/// Enemies of every kind are frozen, burnt, slowed and pushed in each moment of their lives: they fight on, or die. With HARDSHIP_ROUNDS=20
/// they go through it twenty times, and each time it meets them a little later.
/// </summary>
public sealed class HardshipTests
{
    const int Quiet = 9, Bat = 2005, Slow = 11, Freeze = 21, Bleed = 31, Frostbite = 302;

    /// <summary>Seconds until everybody must have struck again, or be gone.</summary>
    const float Patience = 40, Step = 1 / 60f;

    static readonly Vector2 ladder = new(12.8f, 3), upstairs = new(9.5f, 7.04f);

    static readonly int rounds = int.TryParse(Environment.GetEnvironmentVariable("HARDSHIP_ROUNDS"), out int wanted) ? wanted : 1;

    static readonly (string Name, Action<EnemyCharState> Strike)[] hardships =
    [
        ("frozen", static enemy => Add(enemy, Freeze)),
        ("pushed", static enemy => enemy.OnRepel(enemy.GetPosition() + new Vector2(enemy.Id % 2 - 0.5f, 1), 9, Vector2.Zero)),
        ("all at once", static enemy =>
        {
            foreach (int buff in new[] { Slow, Freeze, Bleed, Frostbite }) Add(enemy, buff);
            enemy.OnRepel(enemy.GetPosition() + new Vector2(0.5f - enemy.Id % 2, 1), -9, Vector2.Zero);
        }),
    ];

    /// <summary>The first four are ways into the map.</summary>
    public enum Moment { Coming, OnARope, LeavingIt, UnderAParachute, Walking, Climbing, InAGate, Striking, InHisOwnAttack, Dying }

    public static TheoryData<Moment> Moments => [.. Enum.GetValues<Moment>()];

    static BattleManager Battle => BattleManager.Instance;
    static PlayerCharState Hero => BattleWorld.Hero;

    [Theory, MemberData(nameof(Moments))]
    public void Whatever_meets_him_he_fights_on_or_dies(Moment moment)
    {
        using BattleWorld world = new(chapter: 2);
        Battle.units.SetActiveAreaIndex(Quiet);
        Battle.data.killDropCount = KillDrop.Keys.Max();
        UnitWorld.Disarm(Hero);
        Hero.immuneTime = 1_000_000;
        foreach (MapBlock block in MapObj.Instance.blockList) block.UnlockFinish();
        foreach (MapBlock block in MapObj.Instance.blockList)
            if (block is MapBlockDoor door) door.DoorState.ModResource(new(-1_000_000, 0));
        // There is one boss at a time, the others come together.
        ILookup<int, Character.Data> kinds = Character.Keys.Select(static id => Character.Get(id)!)
            .Where(IsFoe).ToLookup(static row => row.EnemyType == EEnemyType.Boss ? row.Id : 0);
        List<string> lost = [];
        for (int round = 0; round < rounds; round++)
            foreach ((string name, Action<EnemyCharState> strike) in hardships)
                foreach (IGrouping<int, Character.Data> crowd in kinds)
                    lost.AddRange(Try([.. crowd.Select(row => Trial.Begin(row, moment, round)).OfType<Trial>()], strike, world.Host).Select(trial => $"{name}: {trial}"));
        Assert.True(lost.Count == 0, string.Join("\n", lost));
        Assert.Empty(world.Errors);
    }

    /// <summary>Those who neither fight nor die.</summary>
    static List<string> Try(List<Trial> trials, Action<EnemyCharState> strike, HeadlessHost host)
    {
        for (float time = 0; time < Patience && trials.Exists(static trial => !trial.IsOver); time += Step)
        {
            // Nobody waits for a boss to be presented, or chooses his cards.
            if (Battle.IsPause)
            {
                UIManager.Instance.ClosePanel<UIBossComingPanel>();
                UIManager.Instance.ClosePanel<UIBattleLearnPanel>();
            }
            host.Frame(Step);
            foreach (Trial trial in trials) trial.Look(strike);
        }
        List<string> lost = [.. trials.Where(static trial => !trial.IsOver).Select(static trial => trial.ToString())];
        foreach (Trial trial in trials) trial.Enemy.OnRelease();
        host.Frame();
        return lost;
    }

    static bool IsFoe(Character.Data row) => row is { Race: ERace.Enemy, Id: > 2000 };

    static void Add(EnemyCharState enemy, int buff) => enemy.AddBuff(Hero, Hero.skills[0], BuffTemplate.Get(buff)!);

    /// <summary>One enemy, and what became of him.</summary>
    /// <param name="enemy">The enemy.</param>
    /// <param name="moment">When it meets him.</param>
    /// <param name="delay">So long into that moment, or at its end if that comes first.</param>
    sealed class Trial(EnemyCharState enemy, Moment moment, float delay)
    {
        /// <summary>What everybody does.</summary>
        static readonly string[] common = ["idle", "atk", "climb", "born", "birth", "die", "catch", "hook", "jump"];

        /// <summary>Seconds since the moment came; negative before.</summary>
        float inMoment = -1;

        /// <summary>It has met him; and since then what he was doing has come to an end, so that his next blow is a new one.</summary>
        bool isStruck, hasRested;

        public EnemyCharState Enemy => enemy;
        public bool IsOver { get; private set; }

        string? Anim => enemy.spineAnim?.Current(0)?.AnimationName;
        bool IsFighting => enemy.curState == EUnitState.Attack || enemy.mainSkill.isFire;

        bool IsNow => moment switch
        {
            Moment.OnARope or Moment.UnderAParachute or Moment.InAGate => enemy.curState == EUnitState.Born,
            Moment.LeavingIt => Anim == "jump",
            Moment.Walking => enemy.curState == EUnitState.Move,
            Moment.Climbing => enemy.IsOnLadder(),
            Moment.Striking => IsFighting,
            Moment.InHisOwnAttack => Anim is { } anim && !anim.StartsWith("run") && Array.IndexOf(common, anim) < 0,
            _ => true,
        };

        /// <summary>Null for those who never are in such a moment.</summary>
        public static Trial? Begin(Character.Data row, Moment moment, int round)
        {
            if (!Knows(row, moment)) return null;
            EBornType way = moment switch { Moment.OnARope or Moment.LeavingIt => EBornType.Rope, Moment.UnderAParachute => EBornType.Paradrop, _ => EBornType.Range };
            List<MapBorn> places = [];
            foreach (SceneObject root in MapObj.Instance.Owner.Scene!.Roots) root.GetAllBelow(places);
            MapBorn place = places.First(one => one.type == way);
            MapObj.FindGround(place.GetPosition() + new Vector2(0, 0.1f), out Vector2 ground);
            Hero.SetPosition(moment == Moment.Climbing ? upstairs : ground + new Vector2(way == EBornType.Range ? 9 : -4, 0));
            CharState.InitArg arg = new() { wave = new() { HpDelta = 100, SpeedF = 1 }, bornId = place.id, areaIndex = Quiet, skipBorn = moment > Moment.UnderAParachute };
            EnemyCharState enemy = (EnemyCharState)Battle.units.AddChar(row, arg)!;
            if (moment == Moment.Climbing) enemy.SetPosition(ladder);
            if (moment == Moment.InAGate) enemy.EnterGate(PortalTests.Add(Hero.GetPosition(), Quiet));
            return new(enemy, moment, 0.1f + round * 0.07f);
        }

        public void Look(Action<EnemyCharState> strike)
        {
            if (IsOver || Battle.IsPause) return;
            // A bomber may have done his work.
            if (enemy.isReleased)
            {
                IsOver = true;
            }
            else if (isStruck)
            {
                if (enemy.dead || !enemy.controlState.canUseSkill) return;
                hasRested |= !IsFighting;
                IsOver = hasRested && IsFighting;
            }
            else if (inMoment >= 0 || IsNow)
            {
                inMoment = MathF.Max(inMoment, 0) + Step;
                if (inMoment < delay && IsNow) return;
                isStruck = true;
                strike(enemy);
                if (moment == Moment.Dying) enemy.ModResource(new(-100_000_000, 0));
            }
        }

        public override string ToString() =>
            $"{enemy.characterData.Id} {(!isStruck ? "was never " : "")}{moment}: {enemy.curState}, {Anim} at {enemy.GetPosition():0.0}, "
            + $"hero at {Hero.GetPosition():0.0}, {enemy.controlState}";

        /// <summary>Bats and two bosses need no ladders and gates; only some have an attack of their own, and only common foes come from above.</summary>
        static bool Knows(Character.Data row, Moment moment) => moment switch
        {
            Moment.OnARope or Moment.LeavingIt or Moment.UnderAParachute => row.ParadropSpeed.y > 0 && row.Id != Bat,
            Moment.Climbing or Moment.InAGate => row.Id is not (Bat or 3003 or 3005),
            Moment.InHisOwnAttack => row.Id is Bat or 2006 or 2102 or 2103 or > 3000 and not 3004,
            _ => true,
        };
    }
}
