using GamePlay.Battle;

namespace Game.Tests.Battle;

/// <summary>The moments between the victory and the ship.</summary>
public sealed class VictoryTests : IDisposable
{
    const float Ladder = 30.72f, Upstairs = 7.04f;
    const int Hound = 2, Robots = 800, Foe = 2004, Bat = 2005;
    const int Thunder = 1000, CloudCard = 1005, Cloud = 1050;

    readonly UnitWorld world = new(people: 2);

    static PlayerCharState Hero => BattleWorld.Hero;

    public void Dispose() => world.Dispose();

    /// <summary>Whatever they did a moment before.</summary>
    [Theory, InlineData("runs"), InlineData("drives"), InlineData("climbs"), InlineData("falls")]
    public void Friends_stand_and_breathe_while_enemies_stay_as_they_are(string way)
    {
        UnitWorld.Disarm(Hero);
        Hero.immuneTime = 1000;
        Hero.SetPosition(new(Ladder - 6, 0));
        Hero.Learn(Robots, true);
        PetTests.Bring(Hound);
        Hero.GetSkillObj(Robots)!.summoner!.ForceSummon(new());
        RescuedTests.Rescue(RescuedTests.Walter);
        if (way == "drives") MapObj.AddVehicle(1, Hero.GetPosition()).GetIn(Hero);
        if (way == "climbs") Hero.SetPosition(new(Ladder, 2));
        EnemyCharState foe = world.Spawn(Foe, new(Ladder + 20, 0));
        if (way == "falls") Hero.SetPosition(new(Ladder - 6, Upstairs + 5));
        world.Push(way == "climbs" ? 0 : 1, way == "climbs" ? 1 : 0, way == "falls" ? 0.2f : 0.6f);
        Assert.Equal(way == "falls", Hero.IsFalling);

        BattleWorld.Battle.GetModule<PVEManager>()!.Win();
        world.Host.Run(0.9);
        CharState[] friends = [.. BattleWorld.Battle.units.units.Values.OfType<CharState>().Where(static one => one.camp == (int)Camp.Player)];
        Assert.True(friends.Length >= 4);
        Assert.All(friends, static one => Assert.True(one.spineAnim!.Speed > 0, one.GetName()));
        Assert.All(friends, static one => Assert.Matches("^(idle|climb|lookUp)", one.spineAnim!.Current(0)!.AnimationName));
        Assert.Equal(way == "climbs" ? "climb" : "lookUp", Hero.spineAnim!.Current(0)!.AnimationName);
        Assert.True(way == "climbs" || Hero.IsOnFloor());
        Assert.Equal(0, foe.spineAnim!.Speed);
        Assert.DoesNotContain(BattleWorld.Battle.units.units.Values, static unit => unit.hpBar is { goRoleBar.IsActive: true });
        Assert.Empty(world.Errors);
    }

    /// <summary>Whoever was on his way is caught in somebody, and would wait there for the ship.</summary>
    [Fact]
    public void Nobody_waits_in_anybody()
    {
        UnitWorld.Disarm(Hero);
        Hero.SetPosition(new(Ladder - 6, 0));
        Hero.Learn(Robots, true);
        SummonerState caller = Hero.GetSkillObj(Robots)!.summoner!;
        caller.ForceSummon(new());
        CharState[] friends = [PetTests.Bring(Hound), PetTests.Bring(Hound + 1, 2), .. caller.summonCharList.Cast<CharState>()];
        world.Host.Run(1);
        foreach (CharState friend in friends) friend.SetPosition(Hero.GetPosition() + new Vector2(0.1f, 0));
        BattleWorld.Battle.GetModule<PVEManager>()!.Win();
        world.Host.Run(1.2);
        float[] places = [.. friends.Append(Hero).Select(static one => one.GetPosition().X).Order()];
        for (int i = 1; i < places.Length; i++) Assert.True(places[i] - places[i - 1] >= 0.5f, string.Join(" ", places));
        Assert.All(friends, static one => Assert.StartsWith("idle", one.spineAnim!.Current(0)!.AnimationName));
        Assert.Empty(world.Errors);
    }

    [Fact]
    public void Nothing_is_for_sale_or_to_be_searched_any_more()
    {
        static bool IsOffered() => MapObj.Instance.blockList.Exists(static block => block.Picture != null);
        static bool IsHidden() => MapObj.Instance.searchPointList.OfType<MapSearchPoint>().All(static point => !point.goAnim.IsActive);
        Assert.Equal((true, false), (IsOffered(), IsHidden()));
        BattleWorld.Battle.GetModule<PVEManager>()!.Win();
        world.Host.Run(0.5);
        Assert.Equal((false, true), (IsOffered(), IsHidden()));
        Assert.Empty(world.Errors);
    }

    [Fact]
    public void Who_hangs_in_the_sky_bursts_first()
    {
        UnitWorld.Disarm(Hero);
        Hero.SetPosition(MapObj.Instance.transExtraction.Position);
        world.Host.Run(0.5);
        EnemyCharState low = world.Spawn(Foe, Hero.GetPosition() + new Vector2(3, 0)), high = world.Spawn(Bat, Hero.GetPosition() + new Vector2(-3, 5));
        BattleWorld.Battle.GetModule<PVEManager>()!.Win();
        world.Host.RunUntil(() => !high.prefab.IsActive, 1);
        world.Host.RunUntil(() => !low.prefab.IsActive, 4);
        Assert.Empty(world.Errors);
    }

    /// <summary>The ship takes seconds to come.</summary>
    [Theory, InlineData(1, 0), InlineData(5.5f, Upstairs), InlineData(Upstairs - 0.3f, Upstairs)]
    public void Who_hangs_on_a_ladder_climbs_to_its_nearer_end(float height, float end)
    {
        RescuedTests.Rescue(RescuedTests.Walter);
        CharState[] friends = [Call(Robots), PetTests.Bring(Hound), BattleWorld.Battle.units.units.Values.OfType<SurvivorState>().Single(static one => one.CanBoard)];
        world.Host.Run(0.1);
        foreach (CharState friend in friends) friend.SetPosition(new(Ladder, height));
        BattleWorld.Battle.GetModule<PVEManager>()!.Win();
        world.Host.Run(1);
        float[] places = [.. friends.Select(static one => one.GetPosition().X).Order()];
        for (int i = 1; i < places.Length; i++) Assert.True(places[i] - places[i - 1] >= 0.5f, string.Join(" ", places));
        Assert.All(friends, one => Assert.Equal(end, one.GetPosition().Y, 0.05f));
        Assert.All(friends, static one => Assert.StartsWith("idle", one.spineAnim!.Current(0)!.AnimationName));
        Assert.Empty(world.Errors);
    }

    /// <summary>Else it would come aboard with the hero.</summary>
    [Fact]
    public void A_thunder_cloud_dissolves()
    {
        Hero.Learn(Thunder, true);
        CharState cloud = Call(CloudCard, Cloud);
        BattleWorld.Battle.GetModule<PVEManager>()!.Win();
        world.Host.Run(1);
        Assert.True(cloud.isReleased);
        Assert.Empty(world.Errors);
    }

    CharState Call(int card, int? skill = null)
    {
        UnitWorld.Disarm(Hero);
        Hero.SetPosition(new(Ladder - 6, 0));
        Hero.Learn(card, true);
        SummonerState caller = Hero.GetSkillObj(skill ?? card)!.summoner!;
        caller.ForceSummon(new());
        world.Host.Run(0.1);
        return (CharState)caller.summonCharList[0];
    }
}
