using ConfigData;
using GamePlay.Battle;

namespace Game.Tests.Worlds;

/// <summary>A battle in which the hero can't be hurt, with somebody to shoot at.</summary>
sealed class ShootingRange : BattleWorld
{
    readonly bool isMatch;

    public ShootingRange(int seed = 1, bool isSafe = true, bool isMatch = false, int? people = null) : base(seed, people: people)
    {
        this.isMatch = isMatch;
        if (isMatch) EnterMatch();
        ShutLoot();
        if (isSafe) Hero.immuneTime = 10000;
        MessageCenter.Register(MessageConst.BattleLaterCalc, args =>
        {
            DamageInfo info = (DamageInfo)args[0];
            Hits.Add(new(info.attacker, info.skill.WeaponSkillId, info.damageType, info.FinalAtk, info.isCrit));
        });
    }

    const int WeakestRival = 11, RivalCamp = 5;

    /// <summary>All hits so far, by whoever.</summary>
    public List<Hit> Hits { get; } = [];

    /// <summary>Puts an enemy beside the hero: to his right, or with a negative distance to his left.</summary>
    public EnemyCharState Place(int character, float distance, int hp = 1_000_000)
    {
        EnemyCharState enemy = (EnemyCharState)Battle.units.AddChar(Character.Get(character)!,
            new() { bornId = 11, skipBorn = true, wave = WaveTemplate.Get("WaveTemplate1", 1) })!;
        enemy.SetPosition(Hero.GetPosition() + new Vector2(distance, 0.02f));
        Battle.propertyManager.GetCharacterProp(enemy.Id)!.Hp = hp;
        enemy.ReCalcBaseProperty();
        enemy.RestProp(1);
        return enemy;
    }

    /// <summary>The same, but in a match it is a rival who can only be hit.</summary>
    public CharState Bring(int character, float distance, int hp = 1_000_000)
    {
        if (!isMatch) return Place(character, distance, hp);
        UnitNumerical numerical = Structure.CommonUtils.DeepCopy(NumericalManager.Instance.unitNumerical);
        (numerical.RobotProperty, numerical.rankIndex) = (RobotProperty.Get(WeakestRival), 1);
        PlayerCharState rival = (PlayerCharState)Battle.units.AddChar(Character.Get(Hero.characterData.Id)!,
            new() { bornId = Constants.PLAYER_BORN_ID, camp = RivalCamp, numerical = numerical })!;
        UnitWorld.Disarm(Pose(rival, distance, hp));
        return rival;
    }

    /// <summary>A match in which everybody hits as hard as in a chapter. One opponent stays where he is: without him it would be over.</summary>
    void EnterMatch()
    {
        StartMatch();
        Host.Run(0.1);
        PlayerCharState[] opponents = [.. Battle.units.units.Values.OfType<PlayerCharState>().Where(static one => !one.isMainPlayer)];
        foreach (PlayerCharState one in opponents) UnitWorld.Disarm(Pose(one, one.GetPosition().X - Hero.GetPosition().X));
        foreach (PlayerCharState one in opponents.OrderBy(static one => Vector2.Distance(one.GetPosition(), Hero.GetPosition())).SkipLast(1)) one.OnRelease();
        Hero.unitNumerical.RobotProperty = RobotProperty.Get(0);
        Hero.RestProp(1);
    }

    /// <summary>In a match: lets an opponent stand beside the hero, who fights but has no mind.</summary>
    public static PlayerCharState Pose(PlayerCharState opponent, float distance, int hp = 1_000_000)
    {
        opponent.treeOwner?.Owner.Destroy();
        opponent.treeOwner = null;
        opponent.SetPosition(Hero.GetPosition() + new Vector2(distance, 0.02f));
        Battle.propertyManager.GetCharacterProp(opponent.Id)!.Hp = hp;
        opponent.ReCalcBaseProperty();
        opponent.RestProp(1);
        opponent.OnEndMove();
        opponent.StartIdle();
        return opponent;
    }

    /// <summary>Runs until the hero has hit with a weapon so often.</summary>
    public void RunUntilHits(int weapon, int count) =>
        Host.RunUntil(() => Hits.Count(hit => hit.Weapon == weapon) >= count, 20, what: $"{count} hits by weapon {weapon}");

    public sealed record Hit(UnitState Attacker, int Weapon, DamageType Type, int Damage, bool IsCrit);

    public static int Lost(UnitState unit) => unit.chaProp.hp - unit.resource.hp;
}
