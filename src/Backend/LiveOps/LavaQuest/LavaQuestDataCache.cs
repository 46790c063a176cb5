using System.Collections;
using Quelto.Norvek.Storage;

namespace Quelto.Norvek.LavaQuest.Internal;

/// <summary>What this device knows of the quest, by container. All times are UTC.</summary>
[StorageObject("lavaquestdatacache", encryption: true, localOnly: true)]
public sealed class LavaQuestDataCache : StorageObject<LavaQuestDataCache>
{
    public int SchemaVersion { get; set; } = 3;
    public Dictionary<string, LavaQuestData> DataByContainerId { get; set; } = [];

    /// <summary>When the rest of the pause after a defeat was measured. It may be later than the defeat.</summary>
    public Dictionary<string, DateTime> LostAtUtcByContainerId { get; set; } = [];
    public Dictionary<string, DateTime> TrueLossAtUtcByContainerId { get; set; } = [];

    /// <summary>The rest of the pause at that moment.</summary>
    public Dictionary<string, double> CooldownSecondsByContainerId { get; set; } = [];

    /// <summary>The moment to which the cycle's timing refers.</summary>
    public Dictionary<string, DateTime> LastSyncTrustedAtUtcByContainerId { get; set; } = [];
    public Dictionary<string, LavaQuestAnalyticsEmitState> AnalyticsEmitStateByContainerId { get; set; } = [];

    internal IDictionary[] Maps =>
    [
        DataByContainerId, LostAtUtcByContainerId, TrueLossAtUtcByContainerId, CooldownSecondsByContainerId, LastSyncTrustedAtUtcByContainerId,
        AnalyticsEmitStateByContainerId,
    ];
}
