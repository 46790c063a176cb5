namespace GamePlay.Guide.Base;

/// <summary>One step of a tutorial. Each kind fills what it needs.</summary>
public abstract class GuideStep
{
    public abstract EGuideStepType GuideType { get; }

    /// <summary>The screen that the step waits for or points into.</summary>
    public Type? panelType { get; protected init; }

    /// <summary>Seconds, also while the battle is paused.</summary>
    public float time { get; protected init; }

    /// <summary>What the screen points at, a key of <see cref="GuideConst"/>; for a message its id.</summary>
    public int targetParam { get; protected init; }

    /// <summary>A key of the language table, or a text as it stands.</summary>
    public string strTalk { get; protected init; } = "";

    /// <summary>How far the finger is beside the target's middle, or where it drags the stick; for tips the height.</summary>
    public float offsetX { get; protected init; }
    public float offsetY { get; protected init; }

    /// <summary>What the finger does.</summary>
    public string anim { get; protected init; } = "";

    /// <summary>How dark everything but the target gets, up to 255.</summary>
    public float alpha { get; protected init; }
    public Action? callback { get; protected init; }

    /// <summary>True lets the player go on meanwhile.</summary>
    public bool isBanOperate { get; protected init; }

    /// <summary>Rows of the wave table.</summary>
    public List<int> unitIds { get; protected init; } = [];

    /// <summary>Tells the awaited message from others with the same id.</summary>
    public GuideStep_WaitMessage.CheckFunc? checkFunc { get; protected init; }

    /// <summary>What the step is for has happened by itself: it is left out, or waits no longer.</summary>
    public Func<bool>? hasHappened { get; init; }
}
