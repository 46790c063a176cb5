/*
 * Checks particle systems and trails by running the host for a given time and then counting
 * particles or measuring what is drawn. The particle system is made once per test, with a life of
 * exactly half a second unless a test changes it, so the moment a particle vanishes can be
 * reckoned. Counts runs on from where the last call ended. Middle and Width draw a single renderer
 * into a fresh list, without a camera, and read positions off its corners.
 */
using System.Numerics;
using Engine.Drawing;

namespace Engine.Tests.Drawing;

public sealed class ParticleTests : IDisposable
{
    readonly HeadlessHost host = new();
    readonly ParticleSystem particles = new SceneObject("particles").Add<ParticleSystem>();

    public ParticleTests() => particles.Life = new(0.5f, 0.5f);

    public void Dispose() => host.Dispose();

    [Fact]
    public void A_burst_flashes_once_and_again_when_the_effect_is_shown_again()
    {
        particles.Bursts.Add(new() { Count = 7 });
        // The counts are taken at 0.1, 0.45, 0.65 and 1.15 seconds. The particles live until 0.5,
        // and no second burst follows.
        Assert.Equal([7, 7, 0, 0], Counts(0.1, 0.35, 0.2, 0.5));
        Assert.False(particles.IsAlive);
        particles.Owner.SetActive(false);
        particles.Owner.SetActive(true);
        particles.Bursts[0].Count = 3;
        Assert.Equal([3], Counts(0.1));
    }

    [Fact]
    public void A_loop_begins_each_lap_anew_until_it_is_told_not_to()
    {
        particles.Bursts.Add(new() { Time = 0.2f, Count = 5 });
        particles.Loop = true;
        // At 0.15 the burst is still to come, and at 0.25 it is there. At 1.05 its particles are
        // gone and the new lap has not reached 0.2, which it has at 1.25.
        Assert.Equal([0, 5, 0, 5], Counts(0.15, 0.1, 0.8, 0.2));
        particles.Loop = false;
        Assert.Equal([0, 0], Counts(0.8, 1));
    }

    [Fact]
    public void A_steady_flow_keeps_its_rate_at_any_frame_length()
    {
        particles.Rate = 30;
        particles.Life = new(10, 10);
        particles.Duration = 2;
        host.Run(1, 1 / 144f);
        host.Run(2, 0.05f);
        // 30 a second for a duration of 2 give 60. With a life of 10 none is gone after three
        // seconds, and the change of frame length must neither lose nor add one.
        Assert.Equal(60, particles.Count);
    }

    [Fact]
    public void A_pause_stands_still_and_clearing_leaves_what_is_to_come()
    {
        particles.Rate = 100;
        particles.Loop = true;
        host.Run(0.2);
        int before = particles.Count;
        particles.Pause();
        // Three seconds are six times a particle's life, so an unchanged count shows that ageing
        // stands still too.
        Assert.Equal([before], Counts(3));
        particles.Play();
        particles.Clear();
        // 0.1 seconds at 100 a second bring about 10. The 20 or so from before the pause would
        // push the count over 15.
        Assert.InRange(Counts(0.1)[0], 5, 15);
    }

    [Fact]
    public void Particles_in_the_world_stay_behind()
    {
        particles.Bursts.Add(new() { Count = 1 });
        particles.InWorld = true;
        host.Frame();
        particles.Owner.Position = new(100, 0);
        // No frame runs between the move and the drawing, so only InWorld decides whether the
        // owner's new place is added to the same particle.
        Assert.Equal(0, Middle(particles).X, 3);
        particles.InWorld = false;
        Assert.Equal(100, Middle(particles).X, 3);
    }

    [Fact]
    public void A_trail_fades_from_its_end_and_survives_a_pause()
    {
        TrailRenderer trail = new SceneObject("trail").Add<TrailRenderer>();
        (trail.Lifetime, trail.Step) = (0.5f, 0.1f);
        for (int i = 0; i < 30; i++)
        {
            trail.Owner.Position += new Vector2(0.1f, 0);
            host.Frame();
        }
        float whole = Width(trail);
        Assert.InRange(whole, 2.5f, 3);
        // Stretches the lifetime to 50000 seconds, of which the next 60 are only about a
        // thousandth. Back at the old lifetime the trail must be as long as before, so its age has
        // to follow the lifetime and not count plain seconds.
        trail.Lifetime *= 100000;
        host.Run(60);
        trail.Lifetime /= 100000;
        Assert.Equal(whole, Width(trail), 3);
        // Half a lifetime, so about half the trail is left. Another 0.3 seconds go beyond the 0.5
        // and leave nothing.
        host.Run(0.25);
        Assert.InRange(Width(trail), 1, 2);
        host.Run(0.3);
        Assert.Equal(0, Width(trail));
    }

    /// <summary>Shots are used again: a ribbon would lead from where one ended to where the next begins.</summary>
    [Fact]
    public void A_trail_that_is_shown_again_leads_nowhere_back()
    {
        TrailRenderer trail = new SceneObject("trail").Add<TrailRenderer>();
        host.Frame();
        trail.Owner.SetActive(false);
        trail.Owner.Position = new(50, 0);
        trail.Owner.SetActive(true);
        host.Frame();
        trail.Owner.Position += new Vector2(1, 0);
        host.Frame();
        // Only the step of 1 after reappearing may show; a ribbon from the old place would be
        // about 50 wide.
        Assert.Equal(1, Width(trail), 3);
    }

    /// <summary>
    /// Each time is added to the ones before, and the spread runs them in the order given.
    /// </summary>
    int[] Counts(params double[] seconds) => [.. seconds.Select(time =>
    {
        host.Run(time);
        return particles.Count;
    })];

    static Vector2 Middle(Renderer renderer)
    {
        Vertex[] corners = Draw(renderer);
        // Corners 0 and 2 lie opposite each other, so their mean is the centre of the first quad.
        return (corners[0].Position + corners[2].Position) / 2;
    }

    static float Width(Renderer renderer)
    {
        Vertex[] corners = Draw(renderer);
        // A trail that has faded away has no corners, and Max would throw on an empty array.
        return corners.Length == 0 ? 0 : corners.Max(corner => corner.Position.X) - corners.Min(corner => corner.Position.X);
    }

    static Vertex[] Draw(Renderer renderer)
    {
        DrawList list = new();
        list.Begin(null, Matrix3x2.Identity, Area.Everything);
        renderer.Draw(list, 1);
        list.End();
        return list.Vertices.ToArray();
    }
}
