/*
 * Tests tweens, sequences and their handles by moving time on by hand: a test starts tweens, calls
 * host.Frame or host.Run with the lengths it needs, and then looks at the object, the handle or
 * the diary. Callbacks write words into the diary, so that their order can be compared as well as
 * their absence.
 */
using System.Globalization;
using System.Numerics;
using Engine.Animation;
using Engine.Tweens;
using Engine.UI;

namespace Engine.Tests.Tweens;

public sealed class TweenTests : IDisposable
{
    readonly HeadlessHost host = new();
    readonly List<string> diary = [];
    readonly SceneObject thing = new("thing");

    public void Dispose() => host.Dispose();

    [Fact]
    public void A_tween_shows_its_start_at_once_eases_out_and_completes_on_time()
    {
        // The default ease gives 1 - (1 - t)², so after a quarter of the time the value is 10 + 10
        // * 0.4375 = 14.375. The second OnComplete replaces the first, which is why "never" is not
        // written.
        Tween tween = Tween.Value(thing, 10, 20, 1, value => diary.Add(value.ToString("0.##", CultureInfo.InvariantCulture)))
            .OnComplete(() => diary.Add("never")).OnComplete(() => diary.Add("done"));
        for (int i = 0; i < 6; i++) host.Frame(i == 0 ? 0 : 0.25f);
        Assert.Equal("10 14.38 17.5 19.38 20 done", string.Join(' ', diary));
        Assert.False(tween.IsAlive);
    }

    /// <summary>
    /// At t = 0.25, InQuad gives t² = 0.0625 and the first half of InOutQuad 2t² = 0.125; Hold has
    /// not left the start.
    /// </summary>
    [Theory]
    [InlineData(Ease.Linear, 0.25f)]
    [InlineData(Ease.InQuad, 0.0625f)]
    [InlineData(Ease.InOutQuad, 0.125f)]
    [InlineData(Ease.Hold, 0)]
    public void Eases_shape_the_way(Ease ease, float expected)
    {
        Tween.MoveLocal(thing, new(1, 0), 1).Ease(ease);
        host.Frame(0.25f);
        Assert.Equal(expected, thing.LocalPosition.X, 4);
    }

    [Fact]
    public void A_step_at_any_pace_is_complete_when_its_sequence_is()
    {
        int completed = 0;
        // The slowest step takes 0.3 * 7 = 2.1 seconds. Times scaled by i / 7 do not always round
        // back to 0.3, and a step left just short of its end would miss its callback.
        for (int i = 1; i <= 100; i++) Tween.Sequence(thing).Then(Tween.Wait(thing, 0.3f).Speed(i / 7f).OnComplete(() => completed++));
        for (int i = 0; i < 3; i++) host.Frame(2.5f);
        Assert.Equal(100, completed);
    }

    [Fact]
    public void What_takes_no_time_is_there_before_the_frame_is_drawn()
    {
        Tween.Scale(thing, 0.5f, 0);
        host.Frame();
        Assert.Equal(new Vector2(0.5f), thing.LocalScale);
    }

    [Fact]
    public void A_delayed_tween_starts_from_what_is_there_when_it_begins_and_leaves_free_coordinates_alone()
    {
        Tween.MoveLocal(thing, new(Tween.Free, 8), 1).Ease(Ease.Linear).Delay(1).OnStart(() => diary.Add("start"));
        host.Frame(0);
        host.Frame(0.5f);
        thing.LocalPosition = new(3, 4);
        Assert.Empty(diary);
        // 1.5 seconds have now passed, one of them as delay, so Y is half way from the 4 it found
        // at the start to 8. X is free and keeps whatever is set.
        host.Frame(1);
        Assert.Equal(["start"], diary);
        thing.LocalPosition = new(5, thing.LocalPosition.Y);
        Assert.Equal(new Vector2(5, 6), thing.LocalPosition);
        host.Frame(1);
        Assert.Equal(new Vector2(5, 8), thing.LocalPosition);
    }

    [Fact]
    public void Killed_tweens_and_those_of_destroyed_targets_stop_without_completing()
    {
        UIRect rect = thing.Add<UIRect>();
        Tween byRect = Tween.MoveAnchored(rect, new(100, 0), 1).OnComplete(() => diary.Add("moved"));
        Tween byObject = Tween.Scale(thing, 2, 1).OnComplete(() => diary.Add("scaled"));
        Tween.Kill(thing);
        Assert.False(byRect.IsAlive || byObject.IsAlive);

        SceneObject doomed = new("doomed");
        Tween orphan = Tween.Value(doomed, 0, 1, 1, _ => diary.Add("step")).OnComplete(() => diary.Add("done"));
        doomed.Destroy();
        for (int i = 0; i < 4; i++) host.Frame(0.5f);
        Assert.Equal(["step"], diary);
        Assert.False(orphan.IsAlive);
    }

    [Fact]
    public void A_handle_to_a_tween_that_is_over_never_touches_the_one_that_took_its_place()
    {
        Tween first = Tween.Wait(thing, 0.1f);
        for (int i = 0; i < 3; i++) host.Frame(0.1f);
        Tween second = Tween.Wait(thing, 1).OnComplete(() => diary.Add("second"));
        // Each of these calls would change or end the second tween if the old handle still reached
        // it.
        first.OnComplete(() => diary.Add("wrong")).Speed(0).Kill();
        Assert.True(second.IsAlive);
        host.Run(1.1);
        Assert.Equal(["second"], diary);
    }

    [Fact]
    public void A_callback_that_throws_ends_its_own_tween_only()
    {
        Tween.Value(thing, 0, 1, 1, _ => throw new InvalidOperationException("on purpose"));
        Tween.Wait(thing, 0.2f).OnComplete(() => Tween.Wait(thing, 0.2f).OnComplete(() => diary.Add("chained")));
        host.Run(0.5);
        Assert.Equal(["chained"], diary);
        // One error and not one for each frame: the tween is over after its first throw.
        Assert.Equal(1, Log.Errors);
    }

    [Fact]
    public void Whole_numbers_arrive_exactly()
    {
        int shown = 0;
        // A float cannot hold this number, the nearest being 123456792, so the last value must not
        // come from float interpolation.
        Tween.Count(thing, 0, 123_456_789, 0.5f, value => shown = value);
        host.Run(0.6);
        Assert.Equal(123_456_789, shown);
    }

    [Fact]
    public void A_path_is_travelled_at_an_even_pace()
    {
        Tween.Follow(thing, [new(0, 0), new(1, 0), new(1, 3)], 1).Ease(Ease.Linear);
        host.Frame(0);
        host.Frame(0.5f);
        // The path is 1 + 3 = 4 long, so half of it is the first leg and one unit of the second.
        Assert.Equal(new Vector2(1, 1), thing.Position);
        host.Frame(0.5f);
        Assert.Equal(new Vector2(1, 3), thing.Position);
    }

    [Theory]
    [InlineData(0.1f, 1)]
    [InlineData(0.25f, 1)]
    [InlineData(5f, 1)]
    [InlineData(0.1f, 3)]
    public void A_sequence_keeps_its_order_whatever_the_frames(float frame, float speed)
    {
        float at = 0;
        Tween.Sequence(thing)
            .Then(Tween.Value(null, 0, 1, 0.4f, value => at = value).OnComplete(() => diary.Add("a")))
            .With(Tween.Wait(null, 0.2f).OnComplete(() => diary.Add("b")))
            .Then(() => diary.Add($"call at {at}"))
            .Then(Tween.Wait(null, 0.3f).Delay(0.1f).OnStart(() => diary.Add("late")).OnComplete(() => diary.Add("c")))
            .Speed(speed)
            .OnComplete(() => diary.Add("end"));
        host.Run(5.1, frame);
        // In short frames the wait of 0.2 ends before the value of 0.4. A frame of 5 seconds
        // reaches both ends at once, and then they complete in the order in which they were added.
        // The call sees 1 either way, as the step before it is finished first.
        Assert.Equal(frame == 5f ? "a, b, call at 1, late, c, end" : "b, a, call at 1, late, c, end", string.Join(", ", diary));
    }

    [Fact]
    public void A_repeated_sequence_begins_each_lap_as_the_first_and_can_change_its_speed()
    {
        Tween pulse = Tween.Sequence(thing)
            .Then(() => diary.Add($"{thing.LocalScale.X:0.#}"))
            .Then(Tween.Scale(thing, 2, 0.5f).Ease(Ease.Linear))
            .Then(Tween.Scale(thing, 1, 0.5f).Ease(Ease.Linear))
            .Repeat();
        host.Frame(0);
        // A lap takes one second, so 2.5 seconds begin three laps and stop in the middle of the
        // third, where the scale is 2.
        for (int i = 0; i < 10; i++) host.Frame(0.25f);
        Assert.Equal(["1", "1", "1"], diary);
        Assert.Equal(2, thing.LocalScale.X, 4);
        pulse.Speed(0);
        host.Run(1);
        Assert.Equal(2, thing.LocalScale.X, 4);
        pulse.Speed(2);
        // At double speed 0.125 seconds count as 0.25, half of the way back from 2 to 1.
        host.Frame(0.125f);
        Assert.Equal(1.5f, thing.LocalScale.X, 4);
        pulse.Kill();
        host.Run(1);
        Assert.Equal(1.5f, thing.LocalScale.X, 4);
    }

    [Fact]
    public void Warm_tweens_allocate_nothing()
    {
        // The delegates and the path are made outside what is measured, and a first run of Rounds
        // creates whatever later tweens can reuse.
        Action<float> step = _ => { };
        Action done = () => { };
        Vector2[] path = [new(0, 0), new(1, 1), new(2, 0)];
        Rounds();
        Assert.Equal(0, Garbage.Of(Rounds));

        void Rounds()
        {
            for (int i = 0; i < 200; i++)
            {
                Tween.Value(thing, 0, 1, 0.1f, step).OnComplete(done);
                Tween.Follow(thing, path, 0.1f);
                Tween.Sequence(thing).Then(Tween.Scale(thing, 2, 0.05f)).With(Tween.MoveLocal(thing, Vector2.One, 0.05f)).Then(done);
                host.Frame();
            }
        }
    }
}
