using ConfigData;
using Engine.Assets;
using Engine.Physics;
using Engine.Templates;
using GamePlay.Battle;

namespace Game.Tests.Battle;

public class BuffTests
{
    const int Slow = 11, Freeze = 21, Bleed = 31, Dive = 41, Lens = 211;

    [Fact]
    public void Ice_holds_a_unit_until_it_breaks()
    {
        using UnitWorld world = new();
        UnitWorld.Disarm(BattleWorld.Hero);
        EnemyCharState enemy = world.Spawn(2001, new(45, 0));
        world.Host.Run(0.3);
        enemy.AddBuff(BattleWorld.Hero, null, BuffTemplate.Get(Freeze)!);
        Vector2 place = enemy.GetPosition();
        EFaceSide side = enemy.faceSide;
        enemy.SetPosition(Vector2.Zero);
        enemy.SetFaceSide(side == EFaceSide.Left ? EFaceSide.Right : EFaceSide.Left);
        BattleWorld.Battle.Pause();
        BattleWorld.Battle.Resume();
        BattleWorld.Battle.ChangeSpeed();
        world.Host.Run(0.5);
        Assert.Equal((place, side, 0f), (enemy.GetPosition(), enemy.faceSide, enemy.spineAnim!.Speed));

        Assert.Null(enemy.prefab.FindBelow("Thaw"));
        world.Host.RunUntil(() => enemy.prefab.FindBelow("Thaw") != null, BuffTemplate.Get(Freeze)!.Time);
        world.Host.Run(0.5);
        Assert.Equal(BattleWorld.Battle.data.Speed, enemy.spineAnim.Speed);
        Assert.NotEqual(place, enemy.GetPosition());
        Assert.Empty(world.Errors);
    }

    /// <summary>Ice keeps him from walking, but not from being thrown.</summary>
    [Fact]
    public void A_knock_back_goes_its_way_and_stands_still_with_the_battle()
    {
        using UnitWorld world = new();
        EnemyCharState enemy = world.Spawn(2001, new(50, 0));
        enemy.AddBuff(BattleWorld.Hero, null, BuffTemplate.Get(Freeze)!);
        enemy.OnRepel(new(48, 1), 6, Vector2.Zero);
        world.Host.Run(0.2);
        BattleWorld.Battle.Pause();
        Vector2 halfway = enemy.GetPosition();
        world.Host.Run(0.5);
        Assert.Equal(halfway, enemy.GetPosition());
        BattleWorld.Battle.Resume();
        world.Host.Run(0.9);
        Assert.InRange(enemy.GetPosition().X, halfway.X + 0.3f, 52);
        Assert.Equal(0, enemy.GetPosition().Y, 0.01f);
        Assert.Equal(Vector2.Zero, enemy.CharRigidbody2D.Velocity);
    }

    /// <summary>Where it leads through a floor as well: beside it there is only air below.</summary>
    [Theory]
    [InlineData(3)]
    [InlineData(-3)]
    public void A_knock_back_drives_nobody_off_a_ladder(float height)
    {
        using UnitWorld world = new();
        PlayerCharState hero = BattleWorld.Hero;
        UnitWorld.Disarm(hero);
        Vector2 top = new(30.72f, 7.04f);
        EnemyCharState enemy = world.Spawn(2001, top - new Vector2(0, 0.4f));
        UnitWorld.Disarm(enemy);
        hero.SetPosition(top);
        // Whoever lets go there steps off the ladder.
        world.Push(0, -1, 0.1f);
        foreach (CharState climber in new CharState[] { hero, enemy })
        {
            Assert.InRange(climber.GetPosition().Y, top.Y - 0.6f, top.Y - 0.2f);
            climber.OnRepel(climber.GetPosition() + new Vector2(-2, height), 6, Vector2.Zero);
        }
        world.Host.Run(0.4);
        foreach (CharState climber in new CharState[] { hero, enemy })
        {
            Assert.Equal(top.X, climber.GetPosition().X, 0.32f);
            Assert.True(climber.GetPosition().Y < top.Y + 0.01f);
        }
    }

    /// <summary>It throws him up the ladder, but he is off it with his next step.</summary>
    [Fact]
    public void A_knock_back_lifts_nobody_off_the_floor_again()
    {
        using UnitWorld world = new();
        PlayerCharState hero = BattleWorld.Hero;
        UnitWorld.Disarm(hero);
        hero.SetPosition(new(30.72f, 0.5f));
        world.Push(0, -1, 0.05f);
        hero.SetPosition(new(30.72f, 0.03f));
        hero.OnRepel(hero.GetPosition() - Vector2.UnitY, 1.8f, Vector2.Zero);
        world.Host.RunUntil(() => !hero.IsOnLadder(), 1, 1 / 30f);
        hero.OnEndMove();
        for (int i = 0; i < 30; i++)
        {
            world.Host.Frame(1 / 30f);
            Assert.Equal(0, hero.GetPosition().Y, 0.02f);
        }
    }

    [Fact]
    public void Buffs_begin_anew_pile_up_or_are_refused()
    {
        using UnitWorld world = new();
        PlayerCharState hero = BattleWorld.Hero;
        EnemyCharState enemy = world.Spawn(2001, new(50, 0));

        Add(enemy, Slow);
        world.Host.Run(1.5);
        Add(enemy, Slow);
        world.Host.Run(1.5);
        Assert.Equal(1, enemy.GetBuff(1)!.stack);
        Assert.True(enemy.RealSpeed < enemy.Prop.Speed);
        world.Host.Run(0.7);
        Assert.Null(enemy.GetBuff(1));

        for (int i = 0; i < 5; i++) Add(enemy, Bleed);
        Assert.Equal(BuffTemplate.Get(Bleed)!.MaxStack, enemy.GetBuff(3)!.stack);

        Add(enemy, Dive);
        enemy.RemoveBuff(4);
        Assert.NotNull(enemy.GetBuff(4));
        world.Host.Run(0.1);
        Assert.Null(enemy.GetBuff(4));

        for (int i = 0; i < 3; i++) Add(enemy, Lens);
        enemy.RemoveBuff(21);
        Add(enemy, Lens);
        world.Host.Run(0.1);
        Assert.Equal(1, enemy.GetBuff(21)!.stack);

        DoorState door = ((MapBlockDoor)MapObj.Instance.blockList[0]).DoorState;
        Add(door, Slow);
        Assert.Empty(door.buffs);

        EnemyCharState boss = world.Spawn(3001, new(50, 0));
        Add(boss, Freeze);
        Assert.Null(boss.GetBuff(2));
        EnemyCharState brute = world.Spawn(2004, new(50, 0));
        Add(brute, Freeze);
        Assert.Equal(BuffTemplate.Get(Freeze)!.Time / 2, brute.GetBuff(2)!.duration);
        Assert.Empty(world.Errors);

        void Add(UnitState unit, int id) => unit.AddBuff(hero, null, BuffTemplate.Get(id)!);
    }

    /// <summary>Whoever flies has his feet below his middle, too: ice that grows there would else hide his face.</summary>
    [Fact]
    public void What_lies_at_somebodys_feet_hides_nothing_of_him()
    {
        using UnitWorld world = new();
        List<string> hidden = [];
        foreach (Character.Data row in Character.Keys.Select(id => Character.Get(id)!).Where(row => row.Prefab != null && !row.AtkIgnored))
        {
            SceneObject figure = ((Template)AssetLoader.Default!.Load(row.Prefab!).Asset!).Instantiate();
            if (figure.Get<CharObj>()!.GetCollider() is BoxCollider body && figure.Get<ReferenceCollector>()!.GetObj<SceneObject>(Constants.BATTLE_POINT_BOTTOM_KEY) is { } feet
                && feet.LocalPosition.Y > body.Offset.Y - body.Size.Y / 4) hidden.Add($"{row.Id}: {feet.LocalPosition.Y}");
            figure.Destroy();
        }
        Assert.Empty(hidden);
    }
}
