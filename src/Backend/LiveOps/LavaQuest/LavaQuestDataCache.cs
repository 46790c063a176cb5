using System.Collections;
using Quelto.Norvek.Storage;

namespace Quelto.Norvek.LavaQuest.Internal;

/// <summary>
/// What this device has stored of the player's lava quest, by container: the place in the server's schedule where it is on. All times are UTC.
/// </summary>
[StorageObject("lavaquestdatacache", encryption: true, localOnly: true)]
public sealed class LavaQuestDataCache : StorageObject<LavaQuestDataCache>
{
    public int SchemaVersion { get; set; } = 3;
    public Dictionary<string, LavaQuestData> DataByContainerId { get; set; } = [];

    /// <summary>When the rest of the pause after a defeat was measured: at the defeat, or later, when the server told it.</summary>
    public Dictionary<string, DateTime> LostAtUtcByContainerId { get; set; } = [];

    /// <summary>When the player lost his run.</summary>
    public Dictionary<string, DateTime> TrueLossAtUtcByContainerId { get; set; } = [];

    /// <summary>The rest of the pause after a defeat, when it was measured.</summary>
    public Dictionary<string, double> CooldownSecondsByContainerId { get; set; } = [];

    /// <summary>When the server last told the times of the quest's cycle, which count from that moment.</summary>
    public Dictionary<string, DateTime> LastSyncTrustedAtUtcByContainerId { get; set; } = [];
    public Dictionary<string, LavaQuestAnalyticsEmitState> AnalyticsEmitStateByContainerId { get; set; } = [];

    /// <summary>All that is stored by container, for whoever forgets one.</summary>
    internal IDictionary[] Maps =>
    [
        DataByContainerId, LostAtUtcByContainerId, TrueLossAtUtcByContainerId, CooldownSecondsByContainerId, LastSyncTrustedAtUtcByContainerId,
        AnalyticsEmitStateByContainerId,
    ];
}
