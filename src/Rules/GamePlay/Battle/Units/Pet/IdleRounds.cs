namespace GamePlay.Battle;

/// <summary>Counts how often somebody has gone through the motions of standing about, until it is time for something else.</summary>
/// <param name="least">Rounds that he stands at least, before that.</param>
/// <param name="most">And at most.</param>
public sealed class IdleRounds(int least, int most)
{
    int left = Dice.Play.Int(least, most + 1);

    /// <summary>Counts one round more, and tells whether it was the last.</summary>
    public bool IsOver()
    {
        left--;
        if (left > 0) return false;
        left = Dice.Play.Int(least, most + 1);
        return true;
    }
}
