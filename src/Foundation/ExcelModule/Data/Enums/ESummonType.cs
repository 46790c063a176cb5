namespace ConfigData;

/// <summary>What a summoner does at its limit.</summary>
public enum ESummonType
{
    None = 0, // nothing: its skill ends the round by itself
    KeepSummon = 1, // ends the skill's round
    ReleaseAll = 2, // ends the skill's round when all have gone
    MaxLimit = 3, // calls another one for each that goes
}
