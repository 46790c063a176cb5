using System.Numerics;
using System.Runtime.InteropServices;
using Engine.Animation;

namespace Engine.Tweens;

/// <summary>One tween at work. Recycled: <see cref="Life"/> tells a handle whether the state still is what it was made for.</summary>
sealed class TweenState
{
    readonly List<Vector2> path = [];
    readonly List<(TweenState Step, double At)> steps = [];
    Vector4 from;
    bool hasFrom, hasBegun;
    double time;
    int lap;

    public int Life { get; private set; } = 1;
    public bool IsOver { get; private set; }
    public int BornInFrame { get; private set; }

    public EngineObject? Target;
    public TweenTrait? Trait;
    public Vector4 To;
    public double FirstNumber, LastNumber;
    public Action<float>? OnNumber;
    public Action<int>? OnWholeNumber;
    public double Seconds, Delay;
    public float Speed;
    public int Laps;
    public Ease Ease;
    public Action? OnStart, OnComplete;

    double Total => Delay + Seconds * Math.Max(Laps, 1);

    bool HasTarget => Target == null || Target.Exists();

    public void Reset(EngineObject? target, float seconds)
    {
        IsOver = hasFrom = hasBegun = false;
        BornInFrame = Time.Frame;
        Target = target;
        Seconds = MathF.Max(seconds, 0);
        Delay = time = 0;
        Speed = Laps = 1;
        lap = 0;
        Ease = Ease.OutQuad;
    }

    /// <summary>Ends the tween here and now, without completing it.</summary>
    public void End()
    {
        if (IsOver) return;
        IsOver = true;
        Life++;
    }

    /// <summary>Forgets everything that the tween held on to, and its steps for the next use.</summary>
    public void Clear(Stack<TweenState> spare)
    {
        foreach ((TweenState step, _) in steps)
        {
            step.End();
            step.Clear(spare);
        }
        steps.Clear();
        path.Clear();
        Target = null;
        Trait = null;
        OnNumber = null;
        OnWholeNumber = null;
        OnStart = OnComplete = null;
        spare.Push(this);
    }

    public void SetPath(ReadOnlySpan<Vector2> points)
    {
        CollectionsMarshal.SetCount(path, points.Length);
        points.CopyTo(CollectionsMarshal.AsSpan(path));
    }

    /// <summary>Adds a step to a sequence: after all that it has, or together with the last one.</summary>
    public void Add(TweenState step, bool together)
    {
        double at = together && steps.Count > 0 ? steps[^1].At : Seconds;
        steps.Add((step, at));
        Seconds = Math.Max(Seconds, at + step.Total / step.Speed);
    }

    /// <summary>Goes on by so many seconds of engine time.</summary>
    public void Move(double seconds)
    {
        if (!HasTarget) End();
        else MoveTo(time + seconds * Speed);
    }

    /// <summary>Goes on to a moment of the tween's own time, the delay included.</summary>
    void MoveTo(double moment)
    {
        time = moment;
        if (moment < Delay) return;
        if (!hasBegun)
        {
            hasBegun = true;
            if (Trait != null && !hasFrom) from = Trait.Get(Target!);
            hasFrom = true;
            OnStart?.Invoke();
        }
        double inLap = moment - Delay - lap * Seconds;
        while (!IsOver && inLap >= Seconds)
        {
            Show(Seconds);
            if (IsOver) return;
            if (Laps > 0 && ++lap >= Laps || Seconds == 0)
            {
                Complete();
                return;
            }
            // Without an end there are no laps to count: the time starts anew.
            if (Laps < 0) time -= Seconds;
            inLap -= Seconds;
            foreach ((TweenState step, _) in steps) step.Rewind();
        }
        if (!IsOver) Show(inLap);
    }

    void Complete()
    {
        End();
        OnComplete?.Invoke();
    }

    /// <summary>Back to the beginning, for the next lap of the sequence.</summary>
    void Rewind()
    {
        IsOver = hasBegun = false;
        time = lap = 0;
        foreach ((TweenState step, _) in steps) step.Rewind();
    }

    void Show(double inLap)
    {
        for (int i = 0; i < steps.Count && !IsOver; i++)
        {
            (TweenState step, double at) = steps[i];
            if (step.IsOver || inLap < at || !step.HasTarget) continue;
            double moment = (inLap - at) * step.Speed;
            // Rounding may leave a step just short of its end when the sequence is over.
            if (inLap >= at + step.Total / step.Speed) moment = Math.Max(moment, step.Total);
            step.MoveTo(moment);
        }
        float way = Seconds > 0 ? Easing.Apply(Ease, (float)(inLap / Seconds)) : 1;
        if (path.Count > 0) ((SceneObject)Target!).Position = OnPath(way);
        else if (Trait != null) Trait.Set(Target!, Between(way));
        else if (OnNumber != null) OnNumber((float)(FirstNumber + (LastNumber - FirstNumber) * way));
        else OnWholeNumber?.Invoke((int)Math.Round(FirstNumber + (LastNumber - FirstNumber) * way));
    }

    /// <summary>The value on the way; what the target value leaves free stays as it is.</summary>
    Vector4 Between(float way)
    {
        Vector4 value = from + (To - from) * way;
        if (!float.IsNaN(value.X + value.Y + value.Z + value.W)) return value;
        Vector4 now = Trait!.Get(Target!);
        for (int i = 0; i < 4; i++)
            if (float.IsNaN(value[i])) value[i] = now[i];
        return value;
    }

    /// <summary>A point of the path, which is travelled at an even pace.</summary>
    Vector2 OnPath(float way)
    {
        float length = 0;
        for (int i = 1; i < path.Count; i++) length += Vector2.Distance(path[i - 1], path[i]);
        float left = length * way;
        for (int i = 1; i < path.Count; i++)
        {
            float stretch = Vector2.Distance(path[i - 1], path[i]);
            if (left < stretch) return Vector2.Lerp(path[i - 1], path[i], left / stretch);
            left -= stretch;
        }
        return path[^1];
    }
}
