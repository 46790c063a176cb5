using Quelto.Norvek.Storage;

namespace Quelto.Norvek.StreakTournament.Internal;

/// <summary>What this device has stored of the player's streak tournament, by container: the place in the server's schedule where it is on.</summary>
[StorageObject("streaktournamentdatacache", encryption: true, localOnly: true)]
public sealed class StreakTournamentDataCache : StorageObject<StreakTournamentDataCache>
{
    public int SchemaVersion { get; set; } = StreakTournamentService.CurrentSchemaVersion;
    public Dictionary<string, StreakTournamentData> DataByContainerId { get; set; } = [];

    /// <summary>When the server last told the times of the tournament's cycle, which count from that moment. In UTC.</summary>
    public Dictionary<string, DateTime> LastSyncTrustedAtUtcByContainerId { get; set; } = [];
}
