namespace ConfigData;

/// <summary>When a wave comes.</summary>
public enum EWaveBornType
{
    None = 0,
    Time = 1,
    Fixed = 2, // is there from the start
    Condition = 3,
    Extraction = 4, // again and again while the rescue is on its way
    LoopAfterTime = 5, // again and again when the timed waves are over
    LoopAtModTask = 6, // again and again during a mission
}
