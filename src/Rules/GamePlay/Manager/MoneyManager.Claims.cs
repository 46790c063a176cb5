namespace GamePlay.Manager;

// What the player has claimed of the live events. It lies beside his money, so that a game which ends in the middle keeps both or neither.
public sealed partial class MoneyManager
{
    /// <summary>The most claims that are remembered: more than all events of a season have.</summary>
    const int RememberedClaims = 200;

    /// <summary>The most rewards that are remembered: more than anybody claims between two meetings of his devices.</summary>
    const int RememberedRewards = 30;

    /// <summary>The claims to which the server hasn't answered yet.</summary>
    public IReadOnlyList<OpenClaim> OpenClaims => GetData().openClaims;

    /// <summary>
    /// Notes that the player gets the rewards of a claim. False when he has them already. If another device's game takes the place of this one later, he
    /// gets them there, too.
    /// </summary>
    public bool NoteGiven(string claim, IReadOnlyDictionary<string, int> rewards)
    {
        List<string> given = GetData().givenClaims;
        if (given.Contains(claim)) return false;
        if (given.Count >= RememberedClaims) given.RemoveAt(0);
        given.Add(claim);
        Dictionary<string, Dictionary<string, int>> remembered = GetData().givenRewards;
        if (given.Count > RememberedRewards) remembered.Remove(given[^(RememberedRewards + 1)]);
        remembered[claim] = new(rewards);
        Save();
        return true;
    }

    /// <summary>Notes a claim before the server is asked for it.</summary>
    public void Open(OpenClaim claim)
    {
        GetData().openClaims.Add(claim);
        Save();
    }

    /// <summary>Takes a claim off the open ones. False when it isn't there: it has had its answer, or it is of another player's game.</summary>
    public bool Close(OpenClaim claim)
    {
        if (!GetData().openClaims.Remove(claim)) return false;
        Save();
        return true;
    }
}
