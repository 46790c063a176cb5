namespace Quelto.ZIF.Internal;

static class ZifSignalsConstants
{
    /// <summary>How many adverts each history holds.</summary>
    public const int SESSION_CAPACITY = 20;
    public const int MILLIS_PER_SECOND = 1000;

    /// <summary>The two formats: a full screen, and a rewarded video.</summary>
    public const string Fs = "fs", Rv = "rv";
}
