namespace ConfigData;

/// <summary>How a pet gets about.</summary>
public enum EMoveType
{
    Ground = 0,
    Fly = 1,
}
