using Quelto.Norvek.Storage;

namespace Quelto.Norvek.StreakTournament.Internal;

/// <summary>What this device knows of the tournament, by container.</summary>
[StorageObject("streaktournamentdatacache", encryption: true, localOnly: true)]
public sealed class StreakTournamentDataCache : StorageObject<StreakTournamentDataCache>
{
    public int SchemaVersion { get; set; } = StreakTournamentService.CurrentSchemaVersion;
    public Dictionary<string, StreakTournamentData> DataByContainerId { get; set; } = [];

    /// <summary>The moment, in UTC, to which the cycle's timing refers.</summary>
    public Dictionary<string, DateTime> LastSyncTrustedAtUtcByContainerId { get; set; } = [];
}
