using System.Collections;

namespace GameUtils;

public delegate void CbCallCurrentFrame(object? obj);

/// <summary>Routines and deferred calls that belong to no object of a scene.</summary>
public static class CoroutineManager
{
    static readonly Queue<Action> m_skCurrentFrameCall = new(64);
    static readonly Queue<(CbCallCurrentFrame Func, object? Obj)> m_skCurrentFrameCallParam1 = new(64);
    static RoutineHost? m_iInstance;

    /// <summary>Makes the host of all routines here. Every call does so by itself, but for those from other threads.</summary>
    public static bool Init()
    {
        if (m_iInstance.Exists()) return true;
        SceneObject host = new("CououtineManager");
        host.Persist();
        m_iInstance = host.Add<RoutineHost>();
        return true;
    }

    public static Routine Start(IEnumerator routine) => Host.StartRoutine(routine);

    public static Routine Start(Func<IEnumerator> task, Action? callback) => Series([task], callback);

    public static void Stop(Routine? handle) => handle?.Stop();

    /// <summary>Runs tasks one after another.</summary>
    public static Routine Series(Func<IEnumerator>[] tasks, Action? callback)
    {
        return Start(Steps());

        IEnumerator Steps()
        {
            foreach (Func<IEnumerator> task in tasks) yield return task();
            callback?.Invoke();
        }
    }

    /// <summary>Runs tasks side by side; the callback comes after the last.</summary>
    public static Routine[] Parallel(Func<IEnumerator>[] tasks, Action? callback)
    {
        int left = tasks.Length;
        return Array.ConvertAll(tasks, task => Start(task, () =>
        {
            if (--left == 0) callback?.Invoke();
        }));
    }

    /// <summary>Calls back as soon as the condition holds: now, or at the end of a later frame.</summary>
    public static Routine WaitFor(Func<bool> cond, Action callback)
    {
        return Start(Steps());

        IEnumerator Steps()
        {
            while (!Guarded(() =>
            {
                if (!cond()) return false;
                callback();
                return true;
            })) yield return null;
        }
    }

    /// <summary>Calls once, at the end of this very frame.</summary>
    public static void CallNextFrame(Action func) => Host.AtFrameEnd.Enqueue(func);

    public static Routine CallAfterSecond(Action func, float fSecond)
    {
        return Start(Steps());

        IEnumerator Steps()
        {
            yield return new Wait(fSecond);
            Guarded(func);
        }
    }

    /// <summary>Calls now and then every so many seconds, until the answer is false.</summary>
    public static Routine CallPerSecond(Func<bool> func, float fInternal)
    {
        return Start(Steps());

        IEnumerator Steps()
        {
            bool goesOn = true;
            while (true)
            {
                Guarded(() => goesOn = func());
                if (!goesOn) yield break;
                yield return new Wait(fInternal);
            }
        }
    }

    /// <summary>Queues a call for the main thread; from any thread.</summary>
    public static void CallInMainThread(Action func)
    {
        lock (m_skCurrentFrameCall) m_skCurrentFrameCall.Enqueue(func);
    }

    public static void CallCurrentFrame(Action func)
    {
        Init();
        CallInMainThread(func);
    }

    public static void CallCurrentFrame(CbCallCurrentFrame func, object? obj)
    {
        Init();
        lock (m_skCurrentFrameCallParam1) m_skCurrentFrameCallParam1.Enqueue((func, obj));
    }

    static RoutineHost Host => Init() ? m_iInstance! : throw new InvalidOperationException();

    static bool Guarded(Func<bool> call)
    {
        try { return call(); }
        catch (Exception exception)
        {
            Log.Exception(exception);
            return false;
        }
    }

    static void Guarded(Action call)
    {
        try { call(); }
        catch (Exception exception) { Log.Exception(exception); }
    }

    static bool TryTake<T>(Queue<T> queue, out T call)
    {
        lock (queue) return queue.TryDequeue(out call!);
    }

    sealed class RoutineHost : Engine.Component
    {
        public readonly Queue<Action> AtFrameEnd = new();

        protected override void OnFrame()
        {
            while (TryTake(m_skCurrentFrameCall, out Action func)) Guarded(func);
            while (TryTake(m_skCurrentFrameCallParam1, out (CbCallCurrentFrame Func, object? Obj) call)) Guarded(() => call.Func(call.Obj));
        }

        protected override void OnLateFrame()
        {
            for (int left = AtFrameEnd.Count; left > 0; left--) Guarded(AtFrameEnd.Dequeue());
        }
    }
}
