namespace GamePlay.Guide.Base;

/// <summary>A tutorial: when it may start, and what it does then, step by step.</summary>
public abstract class GuideBase
{
    public abstract GuideConst.GuideId GuideId { get; }

    /// <summary>Asked each time that somebody looks for a tutorial; changes nothing.</summary>
    public abstract bool CheckStart();

    /// <summary>The steps of one run.</summary>
    public abstract List<GuideStep> SetStepList();

    /// <summary>The run is over, at its end or before.</summary>
    public virtual void OnClear() { }
}
