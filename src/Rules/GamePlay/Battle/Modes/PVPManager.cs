using ConfigData;

namespace GamePlay.Battle;

/// <summary>A match against generated opponents: who is left has won.</summary>
public sealed partial class PVPManager : IBattleModule
{
    /// <summary>Seconds in which one sees the last opponent fall.</summary>
    const float FallSeconds = 1.2f;

    readonly BarRows bars = new();
    readonly MatchView view = new();

    /// <summary>Seconds since the opponents grew bolder last.</summary>
    float time;

    /// <summary>The row of <see cref="AttackIntent"/> by which the opponents grow bolder next.</summary>
    int stage = 1;

    /// <summary>The hero and the last opponent may fall together: only the first end counts.</summary>
    public bool IsOver { get; private set; }

    public override void Init(BattleArgs args)
    {
        base.Init(args);
        MessageCenter.Register(MessageConst.BattleUnitDead, OnBattleUnitDead);
        MessageCenter.Register(MessageConst.BattleLaterCalc, OnHit);
    }

    /// <summary>The only opponent left; null while there are more.</summary>
    public PlayerCharState? LastOpponent { get; private set; }

    /// <summary>Who has hit the hero last, and the weapon with which. Of a hero who has fallen: who felled him.</summary>
    public (PlayerCharState by, int weapon)? LastHit { get; private set; }

    /// <summary>The hero and his opponents, the fallen as well.</summary>
    public IEnumerable<UnitState> Fighters => battleManager.units.units.Values
        .Where(static unit => !unit.isSummon && unit.CharType is not (ECharType.Door or ECharType.Vehicle));

    /// <summary>The hero's place among those who still stand, from 1.</summary>
    public int Place => Fighters.Count(static unit => !unit.dead && unit.camp != (int)Camp.Player) + 1;

    /// <summary>Brings the opponents to where the hero doesn't stand, and opens all ways.</summary>
    public override void PreLoadEnd()
    {
        int group = RobotDataManager.Instance.GetDiffGroupId();
        int[] robots = PvpDiffGroup.Get(group)!.DiffId;
        DLog.LogFormat("角色组:{0},角色id: {1}", group, string.Join(",", robots));
        List<int> bornIds = [.. Enumerable.Range(1, robots.Length + 1).Where(id => id != args.bornId)];
        for (int i = 0; i < robots.Length; i++)
        {
            Robot.Data robot = Robot.Get(robots[i])!;
            UnitNumerical numerical = CommonUtils.DeepCopy(NumericalManager.Instance.unitNumerical);
            // All take their weapons as the ranking's first player does, who is a beginner.
            (numerical.RobotProperty, numerical.rankIndex) = (RobotProperty.Get(robot.RobotPropertyId), RobotDataManager.Instance.Robots.Keys.Min());
            GenAI(robot, bornIds[i], numerical);
        }
        foreach (MapBlock block in battleManager.mapObj.blockList) block.Owner.SetActive(false);
    }

    /// <summary>Keeps everybody in sight, and makes the opponents bolder the longer the match lasts.</summary>
    public override void Update(float dt)
    {
        bars.Arrange(battleManager.units.units.Values, dt);
        if (battleManager.units.GetPlayerChar() is { } hero) view.Follow(battleManager.cameraFollow, hero, Fighters, dt);
        time += dt;
        if (!AttackIntent.Exist(stage) || time < AttackIntent.Get(stage)!.Time) return;
        DLog.LogFormat("攻击意向增加{0}, stage:{1}, time:{2}", AttackIntent.Get(stage)!.Intent, stage, time);
        MessageCenter.Broadcast(MessageConst.BattleAttackIntentAdd, [stage]);
        time = 0;
        // Each row says how many rows to go on. The last one says 0, and comes again.
        stage += AttackIntent.Get(stage)!.Intent;
    }

    public override void FixedUpdate(float dt) { }

    /// <summary>Ends the match: the hero is dead for good.</summary>
    public void Fail() => End(false);

    /// <summary>Counts a match as lost that the player leaves, or he would do it each time before he dies. One that ends with the machine costs nothing.</summary>
    public void GiveUp()
    {
        if (IsOver) return;
        IsOver = true;
        RobotDataManager.Instance.CheckExpect(false);
    }

    public override void ExitBattle()
    {
        MessageCenter.UnRegister(MessageConst.BattleUnitDead, OnBattleUnitDead);
        MessageCenter.UnRegister(MessageConst.BattleLaterCalc, OnHit);
        battleManager.cameraFollow.offset = Vector2.Zero;
        NumericalManager.Instance.unitNumerical.RobotProperty = null;
    }

    void OnBattleUnitDead(object[] args)
    {
        PlayerCharState[] left = [.. Fighters.OfType<PlayerCharState>().Where(static unit => !unit.dead && unit.camp != (int)Camp.Player)];
        if (left.Length == 0) End(true);
        if (left.Length != 1 || LastOpponent != null) return;
        LastOpponent = left[0];
        SendToHero(LastOpponent);
    }

    void OnHit(object[] args)
    {
        DamageInfo hit = (DamageInfo)args[0];
        if (hit.defender is not PlayerCharState { isMainPlayer: true } hero) return;
        if (hit.attacker.GetSummonerRootOwner() is PlayerCharState by && by != hero && Weapon.Exist(hit.skill.WeaponSkillId))
            LastHit = (by, hit.skill.WeaponSkillId);
    }

    void End(bool isWin)
    {
        if (IsOver) return;
        IsOver = true;
        DLog.Log(isWin ? "Win" : "Fail");
        battleManager.HoldFor(this);
        int opponents = Fighters.Count() - 1, fallen = opponents + 1 - Place;
        RobotDataManager.Instance.CheckExpect(isWin, fallen / (float)opponents);
        if (isWin) Celebrate();
        else BattleManager.Lose();
    }

    /// <summary>Lets the beaten one fall and the hero cheer before the result comes, though the fight stands still.</summary>
    void Celebrate()
    {
        MessageCenter.Broadcast(MessageConst.BattleOperationPause, MessageCenter.NoArgs);
        battleManager.EndFight();
        // The bars have gone, and no drone is behind one any more.
        bars.Arrange(battleManager.units.units.Values, FallSeconds);
        if (battleManager.units.GetPlayerChar() is { dead: false } hero) hero.Cheer();
        TimerMgr.Instance.AddSingleTimer(FallSeconds, battleManager.Win());
    }
}
