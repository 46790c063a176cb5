namespace Quelto.ZIF.Internal;

/// <summary>Names and limits in what the ad network is told.</summary>
static class ZifSignalsConstants
{
    /// <summary>How many adverts each list of remembered ones holds, and how many purchases the network is told of.</summary>
    public const int SESSION_CAPACITY = 20;
    public const int MILLIS_PER_SECOND = 1000;

    /// <summary>The format of adverts that fill the screen.</summary>
    public const string Fs = "fs";

    /// <summary>The format of rewarded videos.</summary>
    public const string Rv = "rv";
}
