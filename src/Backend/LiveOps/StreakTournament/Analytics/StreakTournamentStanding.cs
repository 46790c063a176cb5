using System.Globalization;
using Newtonsoft.Json;
using Keys = Quelto.Norvek.StreakTournament.StreakTournamentImpressionParameterKeys;

namespace Quelto.Norvek.StreakTournament.Internal.Analytics;

/// <summary>How the player stands in the streak tournament's race at the moment of an event for analytics, which call his points tokens.</summary>
sealed record StreakTournamentStanding
{
    const string LiveOpsDatetimeFormat = "yyyy-MM-dd HH:mm:ss";

    public int TokenBalance { get; private init; }
    public int Multiplier { get; private init; } = 1;
    public int StreakLength { get; private init; }
    public int LeaderboardPosition { get; private init; }
    public int DurationRemaining { get; private init; }
    public string Start { get; private init; } = "";
    public string End { get; private init; } = "";

    /// <param name="data">With or without a race.</param>
    /// <param name="localUserId">Finds the player among the participants.</param>
    /// <param name="syncAnchorUtc">The moment to which the cycle's timing refers.</param>
    /// <param name="timeUntilCycleEnd">By the trusted clock.</param>
    public static StreakTournamentStanding Of(StreakTournamentData data, string? localUserId, DateTime? syncAnchorUtc, TimeSpan timeUntilCycleEnd)
    {
        StreakTournamentRaceData race = data.Race ?? new();
        CycleTiming? timing = data.CurrentCycleInfo?.Timing;
        return new()
        {
            TokenBalance = race.Progress,
            Multiplier = race.GetMultiplierValue(race.CurrentMultiplierStep),
            StreakLength = race.CurrentMultiplierStep,
            LeaderboardPosition = string.IsNullOrEmpty(localUserId)
                ? 0
                : Math.Max(0, race.Leaderboard.Find(one => one.Id == localUserId)?.PositionInRanking ?? 0),
            DurationRemaining = (int)Math.Clamp(timeUntilCycleEnd.TotalSeconds, 0, int.MaxValue),
            Start = FormatLiveOpsDatetimeUtc(syncAnchorUtc, timing?.StartDeltaSeconds),
            End = FormatLiveOpsDatetimeUtc(syncAnchorUtc, timing?.EndDeltaSeconds),
        };
    }

    public void AddTo(Dictionary<string, object> parameters)
    {
        parameters[Keys.TokenBalance] = TokenBalance;
        parameters[Keys.Multiplier] = Multiplier;
        parameters[Keys.StreakLength] = StreakLength;
        parameters[Keys.LeaderboardPosition] = LeaderboardPosition;
        parameters[Keys.DurationRemaining] = DurationRemaining;
        parameters[Keys.LiveOpsStartDatetime] = Start;
        parameters[Keys.LiveOpsEndDatetime] = End;
    }

    /// <summary>An event's parameters for analytics that only take texts.</summary>
    public static IReadOnlyDictionary<string, string> ToAttributes(IReadOnlyDictionary<string, object> parameters) => parameters.ToDictionary(
        static parameter => parameter.Key,
        static parameter => parameter.Value as string ?? JsonConvert.SerializeObject(parameter.Value)).AsReadOnly();

    static string FormatLiveOpsDatetimeUtc(DateTime? anchor, int? delta) =>
        anchor is { } time && delta is { } seconds ? time.AddSeconds(-seconds).ToString(LiveOpsDatetimeFormat, CultureInfo.InvariantCulture) : "";
}
