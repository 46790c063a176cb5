using ConfigData;
using GamePlay.Battle;

namespace Game.Tests.Worlds;

/// <summary>A battle in which the hero can't be hurt, with somebody to shoot at.</summary>
sealed class ShootingRange : BattleWorld
{
    public ShootingRange(int seed = 1, bool isSafe = true) : base(seed)
    {
        if (isSafe) Hero.immuneTime = 10000;
        MessageCenter.Register(MessageConst.BattleLaterCalc, args =>
        {
            DamageInfo info = (DamageInfo)args[0];
            Hits.Add(new(info.attacker, info.skill.WeaponSkillId, info.damageType, info.FinalAtk, info.isCrit));
        });
    }

    /// <summary>All hits so far, by whoever.</summary>
    public List<Hit> Hits { get; } = [];

    /// <summary>Puts an enemy beside the hero: to his right, or with a negative distance to his left.</summary>
    public EnemyCharState Place(int character, float distance, int hp = 1_000_000)
    {
        EnemyCharState enemy = (EnemyCharState)Battle.units.AddChar(Character.Get(character)!, new() { bornId = 11, skipBorn = true, wave = WaveTemplate.Get("WaveTemplate1", 1) })!;
        enemy.SetPosition(Hero.GetPosition() + new Vector2(distance, 0.02f));
        Battle.propertyManager.GetCharacterProp(enemy.Id)!.Hp = hp;
        enemy.ReCalcBaseProperty();
        enemy.resource = new(enemy.chaProp);
        return enemy;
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
        opponent.StartIdle();
        return opponent;
    }

    /// <summary>Runs until the hero has hit with a weapon so often.</summary>
    public void RunUntilHits(int weapon, int count) =>
        Assert.True(Host.RunUntil(() => Hits.Count(hit => hit.Weapon == weapon) >= count, 20), $"weapon {weapon} didn't hit {count} times");

    public sealed record Hit(UnitState Attacker, int Weapon, DamageType Type, int Damage, bool IsCrit);

    public static int Lost(UnitState unit) => unit.chaProp.hp - unit.resource.hp;
}
