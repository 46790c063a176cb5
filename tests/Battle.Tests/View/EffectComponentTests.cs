/*
 * Checks what is seen in a battle: pooled effects and their release, the red flash, blinking,
 * suits, blasts, and the camera with its limits. Each test has its own BattleWorld, lets it run
 * for exact times and then reads alpha, colour, particle counts or the camera's view. Many of the
 * numbers are moments chosen just before or after a change, so they depend on the durations in the
 * templates and components.
 */
using ConfigData;
using Engine.Drawing;
using Engine.Skeletons;
using Engine.UI;
using GamePlay.Battle;
using GamePlay.Panel;

namespace Game.Tests.Battle;

/// <summary>The small components on battle templates.</summary>
public sealed class EffectComponentTests : IDisposable
{
    readonly BattleWorld world = new();

    public void Dispose() => world.Dispose();

    [Fact]
    public void An_effect_goes_back_in_battle_time_and_forgets_who_listened()
    {
        BattleManager battle = BattleWorld.Battle;
        SceneObject effect = PoolManager.Get(Constants.HIT_NUM_PREFAB, EPoolType.Battle)!;
        DelayRelease release = effect.Get<DelayRelease>()!;
        int released = 0;
        release.onRelease += _ => released++;
        battle.Pause();
        // Much longer than a paused effect would need if it went by the host's time instead of the
        // battle's.
        world.Host.Run(3);
        Assert.True(effect.IsActive);
        battle.Resume();
        world.Host.Run(release.releaseTime + 0.1);
        Assert.Equal((false, 1), (effect.IsActive, released));

        // Given back early, it never fires for its next user.
        effect.SetActive(true);
        release.onRelease += _ => released++;
        effect.SetActive(false);
        world.Host.Run(3);
        // Still 1: the first listener was forgotten when the effect went back, and the second when
        // it was switched off early.
        Assert.Equal(1, released);
    }

    /// <summary>Eyes shouldn't have to bear more than that, and in a match one has to see who is who.</summary>
    [Fact]
    public void Under_steady_fire_a_hero_turns_red_twice_a_second()
    {
        HitReaction hit = BattleWorld.Hero.prefab.GetBelow<HitReaction>()!;
        int flashes = 0;
        for ((int frame, bool wasRed) = (0, false); frame < 120; frame++)
        {
            // Hit anew in every frame, so only the component itself can hold back the flashes.
            hit.Play();
            world.Host.Frame();
            bool isRed = hit.Get<SkeletonRenderer>()!.Color.G < 1;
            // Counts only the change from normal to red, not each red frame. Four in 120 frames,
            // which are two seconds at 60 a second, make two a second.
            if (isRed && !wasRed) flashes++;
            wasRed = isRed;
        }
        Assert.Equal(4, flashes);
    }

    /// <summary>The best suits have something before them. On a screen the hero is drawn in pixels.</summary>
    [Fact]
    public void What_a_suit_has_before_it_is_as_large_on_its_screen()
    {
        SkinSuit.Data suit = SkinSuit.Keys.Select(static id => SkinSuit.Get(id)!).First(static suit => !string.IsNullOrEmpty(suit.ForwardEff));
        SpineInternalSkinSwapper hero = BattleWorld.Hero.swapper!;
        // Dressing has to come first: the helper below measures the last child, which is the
        // effect that the suit brings.
        hero.Dress(suit.Id, 0, false);
        SceneObject screen = UIManager.Instance.OpenPanelSync<UISkinSelect>(suit.Id)!.PanelObj!;
        // Measured against the hero's own height, so that pixels and world units can be compared.
        // The limits 0.8 and 1.25 are the same deviation in either direction.
        float there = UnitOf(screen.GetBelow<SpineInternalSkinSwapper>()!);
        Assert.InRange(there / UnitOf(hero), 0.8f, 1.25f);

        // One unit of the effect in heights of the rifle above his feet.
        static float UnitOf(SpineInternalSkinSwapper hero) => hero.Owner.Children[^1].WorldScale.Y / (hero.PointRifle!.Position.Y - hero.Owner.Position.Y);
    }

    /// <summary>These go off at the feet of whom they hit or kill. Without a height of its own half the fire would burn below the floor.</summary>
    [Theory]
    [InlineData(150)]
    [InlineData(152)]
    [InlineData(200)]
    [InlineData(350)]
    [InlineData(351)]
    [InlineData(852)]
    [InlineData(1161)]
    public void A_blast_stands_on_the_floor(int bomb)
    {
        SceneObject blast = PoolManager.Get(Bomb.Get(bomb)!.Prefab!, EPoolType.Battle)!;
        List<ParticleSystem> particles = [];
        blast.GetAllBelow(particles);
        // Without particles the next check would pass and have looked at nothing.
        Assert.NotEmpty(particles);
        Assert.All(particles, one => Assert.True(one.Owner.Position.Y > blast.Position.Y + 0.35f));
    }

    /// <summary>Else numbers would vanish before they rise, and smoke while it is thick.</summary>
    [Fact]
    public void In_a_fast_battle_an_effect_has_shown_all_when_it_goes()
    {
        // The second speed is doubled before ChangeSpeed switches to it.
        BattleWorld.Battle.data.SpeedList[1] = 2;
        BattleWorld.Battle.ChangeSpeed();
        SceneObject number = PoolManager.Get(Constants.HIT_NUM_PREFAB, EPoolType.Battle)!, blast = PoolManager.Get(Bomb.Get(200)!.Prefab!, EPoolType.Battle)!;
        List<ParticleSystem> particles = [];
        blast.GetAllBelow(particles);
        world.Host.Run(0.1);
        Assert.Contains(particles, static one => one.Count > 0);
        // Now 0.38 seconds have passed, 0.76 in the battle at double speed. The number must be
        // there still, but already faded out, so that nobody sees it vanish.
        world.Host.Run(0.28);
        Assert.True(number.IsActive);
        Assert.Equal(0, number.FindBelow("body")!.Get<CanvasGroup>()!.Alpha, 0.01f);
        // After 0.52 seconds, or 1.04 in the battle, the blast is still active while its last
        // particle is gone.
        world.Host.Run(0.14);
        Assert.True(blast.IsActive);
        Assert.All(particles, static one => Assert.Equal(0, one.Count));
    }

    [Fact]
    public void Events_call_what_was_set_for_this_time_and_for_good()
    {
        AnimEventRelease events = new SceneObject("effect").Add<AnimEventRelease>();
        string called = "";
        // Never heard: the next line sets another action for the same event and replaces it.
        events.SetOnEvent("bomb", () => called += "x");
        events.SetOnEvent("bomb", () => called += "a");
        // Kept beside the other one instead of replacing it. The first "bomb" therefore gives
        // "ab".
        events.SetOnEvent("bomb", () => called += "b", isKeep: true);
        events.AnimEvent("bomb");
        // Nothing was set for this event, so nothing happens.
        events.AnimEvent("end");
        // Switching off drops what was set for this time only. The last "bomb" adds just "b",
        // which makes "abb".
        events.Owner.SetActive(false);
        events.Owner.SetActive(true);
        events.AnimEvent("bomb");
        Assert.Equal("abb", called);
    }

    [Fact]
    public void The_invincible_blink_and_nobody_stays_pale()
    {
        SceneObject unit = new("unit");
        SkeletonRenderer skeleton = unit.Add<SkeletonRenderer>();
        InvincibleBlinkEffect blink = unit.Add<InvincibleBlinkEffect>();
        List<float> alphas = [];
        blink.ActivateInvincible(1);
        // Changes nothing while the first second is running: after 1.3 seconds he isn't invincible
        // any more.
        blink.ActivateInvincible(9);
        // Moves the samples to the middle of the phases, which last 0.2 seconds: they are taken at
        // 0.1, 0.3, 0.5, 0.7, 0.9 and 1.1. The last falls after the end.
        world.Host.Run(0.1, 0.02f);
        for (int i = 0; i < 6; i++)
        {
            alphas.Add(skeleton.Alpha);
            world.Host.Run(0.2, 0.02f);
        }
        Assert.Equal([0.3f, 1, 0.3f, 1, 0.3f, 1], alphas);
        Assert.False(blink.IsInvincible);

        blink.ActivateInvincible(1);
        world.Host.Run(0.25, 0.02f);
        unit.SetActive(false);
        // Switching the unit off ends the effect at once and leaves full alpha for its next use.
        Assert.Equal((false, 1), (blink.IsInvincible, skeleton.Alpha));
        unit.SetActive(true);
        // Once it has ended, the effect can be started again.
        blink.ActivateInvincible(1);
        Assert.True(blink.IsInvincible);
    }

    [Fact]
    public void The_camera_zooms_in_steps_and_never_shows_what_lies_beyond_the_map()
    {
        CameraFollow2D follow = BattleWorld.Battle.cameraFollow;
        Assert.Equal(1.1f, follow.CurScale);
        float size = BattleWorld.Battle.sceneCamera.Size;
        List<float> zooms = [];
        foreach (bool zoomsIn in new[] { true, true, false })
        {
            follow.Zoom(zoomsIn);
            // Long enough for the zoom to reach its step before the next one begins.
            world.Host.Run(1.1);
            zooms.Add(MathF.Round(follow.CurScale, 3));
        }
        // Steps of 0.5 from 1.1: 0.6, then 0.2 as the lower limit instead of 0.1, then back up to
        // 0.7.
        Assert.Equal([0.6f, 0.2f, 0.7f], zooms);
        // Dividing by 1.1 gives the size at scale 1, from which the others follow.
        Assert.Equal(size / 1.1f * 0.7f, BattleWorld.Battle.sceneCamera.Size, 0.001f);

        // Far beyond the upper left corner. The view must stop with its left and upper edges at
        // the map's bounds.
        follow.SetPosition(new(-1000, 1000));
        Vector4 view = BattleWorld.Battle.sceneCamera.View;
        Assert.Equal(follow.originMinBounds.X, view.X, 0.01f);
        Assert.Equal(follow.originMaxBounds.Y, view.W, 0.01f);
        BattleWorld.Battle.ExitBattle();
        // Leaving the battle brings the camera back to scale 1.
        Assert.Equal(size / 1.1f, BattleWorld.Battle.sceneCamera.Size, 0.001f);
    }

    /// <summary>The first battle shows the player his pursuers while he runs on.</summary>
    [Fact]
    public void A_hero_who_runs_from_what_the_camera_looks_at_stays_whole_in_the_picture()
    {
        const float HalfBar = 2;
        PlayerCharState hero = BattleWorld.Hero;
        hero.immuneTime = 100;
        // Near the upper right corner, from where he has room to run left along the roof.
        Vector2 corner = BattleWorld.Battle.cameraFollow.originMaxBounds - new Vector2(12, 2);
        Assert.True(MapObj.FindGround(corner, out Vector2 roof));
        hero.SetPosition(roof);
        world.Host.Run(2);
        BattleWorld.Battle.cameraFollow.ChangeTarget(new SceneObject("pursuers") { Position = roof + new Vector2(8, 0) }, 2);
        float margin = float.MaxValue;
        // The condition never holds, so this runs for the full 2.5 seconds; it serves to move him
        // and to measure in every frame.
        world.Host.TryRunUntil(() =>
        {
            hero.OnMove(-1, 0);
            // His distance from the left edge of the view, of which the smallest is kept.
            margin = MathF.Min(margin, hero.GetPosition().X - CameraFollow2D.ViewCenter.X + CameraFollow2D.HalfWidth);
            return false;
        }, 2.5);
        // Never nearer to the edge than half his bar is wide. The upper limit shows that the
        // camera did look away from him, else he would have stayed in the middle.
        Assert.InRange(margin, HalfBar, CameraFollow2D.HalfWidth / 2);
    }

    /// <summary>He sees the house up to its end, and not half a town beside it. The rules know nothing of his window.</summary>
    [Theory]
    [InlineData(9 / 16f)]
    [InlineData(16 / 9f)]
    [InlineData(21 / 9f)]
    public void In_every_window_the_picture_stops_at_the_maps_ends_and_the_rules_see_as_much(float shape)
    {
        world.Host.WindowShape = shape;
        CameraFollow2D follow = BattleWorld.Battle.cameraFollow;
        // How far the window reaches beyond the game's own picture on each side, halved because it
        // is centred.
        Vector2 min = follow.originMinBounds, max = follow.originMaxBounds, beside = (Screen.Window - Screen.Size) / 2;
        BattleWorld.Hero.immuneTime = 100;
        // Near the left end, in the middle and near the right end, so that both limits are met.
        foreach (float x in new[] { min.X + 6, (min.X + max.X) / 2, max.X - 6 })
        {
            BattleWorld.Hero.SetPosition(new(x, 0));
            world.Host.Run(3);
            float left = BattleWorld.Battle.sceneCamera.ScreenToWorld(-beside).X, right = BattleWorld.Battle.sceneCamera.ScreenToWorld(Screen.Size + beside).X;
            // A picture narrower than the map must stay within its ends. A wider one can't, so
            // there the map has to lie in its middle.
            if (right - left < max.X - min.X) Assert.True(left > min.X - 0.01f && right < max.X + 0.01f);
            else Assert.Equal(min.X + max.X, left + right, 0.01f);
            // What the rules see depends on the fixed HalfWidth and not on the window, so the
            // result is the same for all three shapes.
            Assert.Equal(Math.Clamp(x, min.X + CameraFollow2D.HalfWidth, max.X - CameraFollow2D.HalfWidth), CameraFollow2D.ViewCenter.X, 0.05f);
            Assert.True(Utils.IsVisible(BattleWorld.Hero.GetPosition()));
            Assert.False(Utils.IsVisible(CameraFollow2D.ViewCenter + new Vector2(CameraFollow2D.HalfWidth + 0.1f, 0)));
        }
    }
}
