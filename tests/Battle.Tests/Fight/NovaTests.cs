/*
 * Tests the poison clouds of skill 1100 and the cards that link or strengthen them. The
 * constructor learns the skill and silences it, so that clouds come from LeaveCloud, which places
 * them by hand, or from a card's own effect. Clouds are then found in nova's bullet list, and the
 * lines between them in that of skill 1150. Distances decide most results here, so the places
 * chosen in a test belong together with its expected numbers.
 */
using Engine.Drawing;
using Engine.Physics;
using GamePlay.Battle;

namespace Game.Tests.Battle;

/// <summary>Cards that let clouds of poison act together.</summary>
public class NovaTests : IDisposable
{
    const int Lines = 1150;

    readonly ShootingRange range;
    readonly PoisonNovaSkill nova;

    public NovaTests() : this(false) { }

    protected NovaTests(bool isMatch)
    {
        range = new(isMatch: isMatch);
        BattleWorld.Battle.units.SetActiveAreaIndex(-1);
        Hero.GetSkillObj(100)!.NoOnTrigger = true;
        Hero.Learn(1100, true);
        nova = (PoisonNovaSkill)Hero.GetSkillObj(1100)!;
        nova.NoOnTrigger = true;
    }

    static PlayerCharState Hero => BattleWorld.Hero;

    public void Dispose() => range.Dispose();

    /// <summary>It is seen as far as it hits, also in a fast battle.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void The_ring_is_as_wide_as_its_poison(float speed)
    {
        // Puts the tested speed into the list first and then has the battle change over to it.
        BattleWorld.Battle.data.SpeedList[1] = speed;
        BattleWorld.Battle.ChangeSpeed();
        LeaveCloud(3);
        SceneObject cloud = nova.fireBulletList[0].prefab!;
        CircleCollider poison = cloud.GetBelow<CircleCollider>()!;
        // Measures while the ring is spreading: the collider has to be on and already grown beyond
        // twice its size.
        range.Host.RunUntil(() => poison.Enabled && poison.Owner.LocalScale.X > 2, 2);
        Vector4 ring = cloud.FindBelow("wave")!.Get<SpriteRenderer>()!.WorldBounds;
        // Half the sprite's width against the collider's scale; close to 1 means that what is seen
        // is what hurts.
        Assert.InRange((ring.Z - ring.X) / 2 / poison.Owner.WorldScale.X, 0.9f, 1.15f);
    }

    /// <summary>Clouds at these places, from the hero to the right; a line is up to 7 long.</summary>
    [Theory]
    [InlineData(new[] { 0, 6.9f }, 1)]
    [InlineData(new[] { 0, 7.1f }, 0)]
    [InlineData(new[] { 0, 3f, 6f }, 3)]
    public void Lines_join_near_clouds_and_go_with_them(float[] places, int lines)
    {
        // This cloud lies there before the card is learnt, so the card must link older clouds too.
        LeaveCloud(places[0]);
        Hero.Learn(1105, true);
        foreach (float place in places[1..]) LeaveCloud(place);
        // With clouds at 0, 3 and 6 the pairs are 3, 3 and 6 apart, all within 7, which makes 3
        // lines.
        Assert.Equal(lines, Hero.GetSkillObj(Lines)!.fireBulletList.Count);
        BattleWorld.Battle.bullets.RemoveBullet(nova.fireBulletList[0]);
        range.Host.Run(0.1);
        // Without the cloud at 0 two of the three lines go and the one from 3 to 6 stays. A single
        // line loses an end and goes.
        Assert.Equal(lines == 3 ? 1 : 0, Hero.GetSkillObj(Lines)!.fireBulletList.Count);
    }

    [Fact]
    public void A_line_hurts_who_stands_in_it()
    {
        Hero.Learn(1105, true);
        LeaveCloud(0.5f);
        LeaveCloud(6.5f);
        CharState between = range.Bring(2004, 3.5f);
        // The clouds can't touch anybody now, so what hurts the one between them must be the line.
        // Its hits are counted under 1100, not under 1150.
        foreach (BulletState cloud in nova.fireBulletList) cloud.collider!.Owner.SetActive(false);
        range.RunUntilHits(1100, 3);
        Assert.True(ShootingRange.Lost(between) > 200);
    }

    /// <summary>Both lines must lead to him; when he walks away from one the bursts end.</summary>
    [Fact]
    public void Poison_bursts_out_of_whom_two_lines_reach()
    {
        Hero.Learn(1106, true);
        Hero.Learn(1107, true);
        CharState near = range.Bring(2004, 1.5f);
        LeaveCloud(-5);
        range.Host.Run(2);
        // Somebody else's line has reached its owner.
        MessageCenter.Broadcast(MessageConst.PoisonNovaLinkToPlayer, [near]);
        range.Host.Run(2);
        Assert.Equal(0, Blasts());
        LeaveCloud(-6);
        range.Host.RunUntil(() => Blasts() > 0, 2);
        Assert.True(ShootingRange.Lost(near) > 300);
        // Lines run from the clouds at -5 and -6 to the hero. Once he is at 1.5 they would be 6.5
        // and 7.5 long, and the second is beyond 7.
        Hero.SetPosition(Hero.GetPosition() + new Vector2(1.5f, 0));
        range.Host.Run(1);
        int before = Blasts();
        range.Host.Run(3);
        Assert.Equal(before, Blasts());

        int Blasts() => range.Hits.Count(static hit => hit is { Weapon: 1100, Type: DamageType.Bomb });
    }

    [Fact]
    public void Doors_keep_a_cloud_after_a_while()
    {
        Hero.Learn(1108, true);
        List<int> clouds = [];
        // Doors are crossed at 0, 5 and 6.1 seconds. The second comes too early to leave a cloud,
        // the third is late enough.
        foreach (float wait in new[] { 0, 5, 1.1f })
        {
            range.Host.Run(wait);
            MessageCenter.Broadcast(MessageConst.PlayerCrossDoor, Hero.GetPosition() + new Vector2(2, 1));
            clouds.Add(nova.fireBulletList.Count);
        }
        Assert.Equal([1, 1, 2], clouds);
    }

    /// <summary>Up to five count, and linked ones no more than others.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Each_cloud_makes_all_stronger(bool areLinked)
    {
        if (areLinked) Hero.Learn(1105, true);
        LeaveCloud(1);
        Hero.Learn(1109, true);
        List<float> strengths = [nova.Data.Atk1];
        for (int i = 0; i < 5; i++)
        {
            LeaveCloud(2 + i);
            strengths.Add(MathF.Round(nova.Data.Atk1, 2));
        }
        // A fifth more for each cloud: 1.2 with one, 2 with five, and the sixth adds nothing.
        Assert.Equal([1.2f, 1.4f, 1.6f, 1.8f, 2, 2], strengths);
        // Long enough for the clouds to fade, after which the strength must be back at 1.
        range.Host.Run(8.5);
        Assert.Empty(nova.fireBulletList);
        Assert.Equal(1, nova.Data.Atk1);
    }

    /// <summary>A dead opponent's skills do nothing any more, and his lines would stay for a minute.</summary>
    [Fact]
    public void Lines_go_with_the_clouds_of_the_dead()
    {
        foreach (int card in new[] { 1105, 1106 }) Hero.Learn(card, true);
        foreach (float place in new[] { 1, 4f }) LeaveCloud(place);
        // Copied before the death, because the lists themselves change as bullets are removed. Two
        // clouds give one line between them and one from each to the hero, so three.
        BulletState[] lines = [.. Hero.GetSkillObj(Lines)!.fireBulletList], clouds = [.. nova.fireBulletList.Distinct()];
        Assert.Equal((3, 2), (lines.Length, clouds.Length));
        Hero.dead = true;
        range.Host.Run(0.1);
        // The two lines to the dead hero go out at once, the one between the clouds still burns.
        // Sorting makes the order of the lines irrelevant.
        Assert.Equal([true, false, false], lines.Select(static line => line.prefab!.IsOn).OrderDescending());
        range.Host.RunUntil(() => Array.TrueForAll(clouds, static cloud => cloud.waitRemove), 10);
        range.Host.Run(0.1);
        Assert.All(lines, static line => Assert.True(line.waitRemove));
    }

    void LeaveCloud(float ahead)
    {
        nova.AddBullet(Hero.GetPosition() + new Vector2(ahead, 1));
        // Gives the battle a moment to take up the new cloud and its lines before anything is
        // counted.
        range.Host.Run(0.05);
    }
}
