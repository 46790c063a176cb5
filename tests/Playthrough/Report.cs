using System.Text.Json;

namespace Playthrough;

/// <summary>How a battle went. Errors are error lines of the log; any is a bug.</summary>
sealed record Report(
    int Chapter, int Seed, string Result, double BattleSeconds, double WallSeconds, int Kills, int Cards, int Loot, int Rides, int Jumps, int Vaults, int Missions, int MissionsDone, string Tutorial, int Errors,
    double FrameMsMedian, double FrameMsP99, double AllocBytesPerFrame, BossStory Boss)
{
    static readonly JsonSerializerOptions Options = new() { PropertyNamingPolicy = JsonNamingPolicy.CamelCase };

    public override string ToString() => JsonSerializer.Serialize(this, Options);
}
