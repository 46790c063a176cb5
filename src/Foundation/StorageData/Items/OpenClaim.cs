namespace Structure;

/// <summary>Rewards of the live events that only the server can hand out.</summary>
public enum EOpenClaim { Gift, DailyReward, TournamentRank }

/// <summary>Something that the player has claimed at the server. It stays open until there is an answer.</summary>
public sealed class OpenClaim : SavedItem
{
    public EOpenClaim kind;
    public string id = ""; // of the gift, the track or the container
    public int number; // of the track's step or the race
    public int round; // of the track, which then has all its steps anew
    public Dictionary<string, int> rewards = []; // in the server's words

    public bool IsSame(OpenClaim other) => (kind, id, number) == (other.kind, other.id, other.number);
}
