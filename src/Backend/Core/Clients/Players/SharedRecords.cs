namespace Quelto.Norvek;

/// <summary>A period as seen from the answer that carried it: seconds since its start and its end, below 0 for what lies ahead.</summary>
public class TimingData
{
    public int StartDeltaSeconds { get; set; }
    public int EndDeltaSeconds { get; set; }
}

// Nothing here makes or reads the records that follow: they are for services of the backend that this client doesn't call, such as matches and lobbies.

/// <summary>One run of a live event, and when it takes place.</summary>
public class EventData
{
    public string? InstanceId { get; set; }
    public TimingData? TimeData { get; set; }
}

public class RewardItems
{
    public Dictionary<string, int>? RewardToCount { get; set; }
}

public class UserId
{
    public string? Id { get; set; }
}

/// <summary>Asks the backend to wait for a while before it answers, so that slow calls can be tried out.</summary>
public class SleepReq
{
    public int Duration { get; set; }
}

public class MatchMakingData
{
    public int SecondsUntilAutoFill { get; set; }
}

public class RankedTeam
{
    public string? Id { get; set; }
    public PlayerData? Player { get; set; }
    public List<PlayerData>? Players { get; set; }
}

public enum LobbyState { Open, Closed }

public class LobbyData
{
    public string? Id { get; set; }
    public string? InstanceId { get; set; }
    public string? FeatureId { get; set; }
    public PlayerData? Creator { get; set; }
    public List<PlayerData>? JoinedMembers { get; set; }
    public int CreatedUnix { get; set; }
    public int ExpiresUnix { get; set; }
    public bool Joined { get; set; }
    public LobbyState State { get; set; }
}

/// <summary>How many players a ranking shows: at its top, and before and behind one's own place.</summary>
public class LeaderboardNumScores
{
    public int MaxTopScores { get; set; }
    public int MaxAheadScores { get; set; }
    public int MaxBehindScores { get; set; }
}

/// <summary>A ranking as one player sees it: its top, and those right before and behind him.</summary>
public class LeaderboardData
{
    public List<PlayerData>? TopPlayers { get; set; }
    public List<PlayerData>? AheadPlayers { get; set; }
    public List<PlayerData>? BehindPlayers { get; set; }
    public PlayerData? Player { get; set; }
}
