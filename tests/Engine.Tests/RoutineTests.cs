/*
 * Checks in which frame a routine takes its next step, by letting routines write words into a
 * shared diary and comparing it after stepping a headless host. A test hands an IEnumerator to a
 * Starter, whose frame callback passes it to StartRoutine; the steps then run as the host's frames
 * go by. xUnit makes a new instance for each test, so host and diary start fresh.
 */
using System.Collections;

namespace Engine.Tests;

public sealed class RoutineTests : IDisposable
{
    readonly HeadlessHost host = new();
    readonly List<string> diary = [];

    public void Dispose() => host.Dispose();

    /// <summary>
    /// The routine begins inside a frame callback, so its first step falls into that frame. Were it
    /// also moved on later in the same frame, the diary would begin "1 2 |".
    /// </summary>
    [Fact]
    public void A_routine_goes_on_in_the_next_frame_whenever_it_began()
    {
        Starter starter = new SceneObject("starter").Add<Starter>();
        starter.Steps = Count();
        for (int i = 0; i < 3; i++)
        {
            host.Frame();
            diary.Add("|");
        }
        Assert.Equal("1 | 2 | 3 |", string.Join(' ', diary));
    }

    [Fact]
    public void What_a_step_yields_must_end_first()
    {
        new SceneObject("starter").Add<Starter>().Steps = Waits();
        // The waits of 0.4, 0.2 and 0.2 seconds follow one another; the checks at 0.4, 0.6 and 1.1
        // seconds find the first still running, the second begun, and the last over.
        host.Run(0.4, 0.1f);
        Assert.Equal("wait", string.Join(' ', diary));
        host.Run(0.2, 0.1f);
        Assert.Equal("wait inner", string.Join(' ', diary));
        host.Run(0.5, 0.1f);
        Assert.Equal("wait inner task done", string.Join(' ', diary));
    }

    [Fact]
    public void A_routine_that_switches_its_own_component_off_ends_with_that()
    {
        SceneObject thing = new("thing");
        thing.Add<Starter>().Steps = SwitchOff(thing);
        host.Run(0.1);
        Assert.Equal(["off"], diary);
    }

    /// <summary>Or a loop that waits for something would hold the frame in which that comes.</summary>
    [Fact]
    public void What_yields_goes_on_in_the_next_frame()
    {
        // Runs at once up to its first await, so "1" stands before the first bar.
        Loop();
        for (int i = 0; i < 3; i++)
        {
            diary.Add("|");
            host.Frame();
        }
        Assert.Equal("1 | 2 | 3 |", string.Join(' ', diary));

        async void Loop()
        {
            for (int i = 1; i < 4; i++)
            {
                diary.Add($"{i}");
                await Task.Yield();
            }
        }
    }

    IEnumerator Count()
    {
        for (int i = 1; ; i++)
        {
            diary.Add($"{i}");
            yield return null;
        }
    }

    IEnumerator Waits()
    {
        diary.Add("wait");
        yield return new Wait(0.4f);
        yield return Inner();
        diary.Add("task");
        yield return MainThread.Delay(0.2);
        diary.Add("done");
    }

    IEnumerator Inner()
    {
        diary.Add("inner");
        yield return new Wait(0.2f);
    }

    IEnumerator SwitchOff(SceneObject thing)
    {
        diary.Add("off");
        thing.SetActive(false);
        yield return null;
        diary.Add("still there");
    }

    /// <summary>Starts a routine in its first frame callback.</summary>
    sealed class Starter : Component
    {
        public IEnumerator? Steps;

        protected override void OnFrame()
        {
            if (Steps is not { } steps) return;
            // Cleared so that later frames don't start the same enumerator again.
            Steps = null;
            StartRoutine(steps);
        }
    }
}
