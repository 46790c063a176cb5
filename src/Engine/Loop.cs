using Engine.Input;
using Engine.Physics;

namespace Engine;

/// <summary>The frame: what runs when, always in this order.</summary>
static class Loop
{
    static MainThread mainThread = null!;
    static SynchronizationContext? outerContext;
    static double untilPhysicsStep;
    static Host? host;

    public static Host Host => host ?? throw new InvalidOperationException("The engine needs a host before it can be used.");

    public static bool HasLooseWork => mainThread.HasLooseWork;

    public static void Begin(Host newHost)
    {
        if (host != null) throw new InvalidOperationException("One host at a time: dispose the other one first.");
        host = newHost;
        // What was logged while no game ran counts for none.
        Log.Reset();
        untilPhysicsStep = Time.Step;
        outerContext = SynchronizationContext.Current;
        mainThread = new();
        SynchronizationContext.SetSynchronizationContext(mainThread);
        Preferences.Open(newHost.DataFolder);
        Scenes.Begin();
    }

    public static void Step(float seconds)
    {
        // A test's runner may have put its own in this place, and would wait for ever for what only frames bring to its end.
        SynchronizationContext.SetSynchronizationContext(mainThread);
        Time.Advance(seconds);
        Device.BeginFrame();
        Text.GlyphAtlas.BeginFrame();
        mainThread.Run();
        for (untilPhysicsStep -= seconds; untilPhysicsStep <= 0; untilPhysicsStep += Time.Step)
        {
            Life.RunPhysicsSteps();
            Bodies.Step();
            Touches.Step();
        }
        Life.RunStarts();
        UI.Events.PointerEvents.Run();
        Life.RunFrames();
        Tweens.RunningTweens.Advance();
        Routines.Advance();
        Bodies.Settle();
        Life.RunAnimates();
        Life.RunLateFrames();
        Audio.Hearing.Advance(seconds);
        Assets.AssetLoader.FinishLoads();
        Scenes.FinishLoads();
        Scenes.FinishUnloads();
        Life.Sweep();
        UI.Layouts.Layout.Now();
        Device.EndFrame();
        Preferences.SaveAfterFrame();
    }

    public static void End()
    {
        App.RaiseQuitting();
        Scenes.End();
        App.RaiseEnded();
        Preferences.Save();
        Life.Reset();
        Tweens.RunningTweens.Reset();
        Routines.Reset();
        Touches.Reset();
        Bodies.Reset();
        ColliderTable.Reset();
        MainThread.Reset();
        Assets.AssetLoader.Reset();
        App.Reset();
        Device.Reset();
        UI.Events.PointerEvents.Reset();
        UI.Layouts.Layout.Reset();
        Time.Reset();
        Screen.Reset();
        Log.Reset();
        host = null;
        // A host that a test has left running ends on another thread.
        if (SynchronizationContext.Current == mainThread) SynchronizationContext.SetSynchronizationContext(outerContext);
    }
}
