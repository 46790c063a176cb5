using System.Numerics;
using GamePlay.Battle;

namespace Playthrough;

/// <summary>Asks for one unit whether the statements about it hold, and remembers since when one doesn't.</summary>
sealed class Witness
{
    /// <summary>Statements are asked so often. Nothing that lasts shorter is seen, but for what <see cref="Seen"/> keeps until then.</summary>
    const float Every = 0.1f;

    readonly HashSet<Statement> told = [];
    Statement[] statements = [];
    (float Since, Vector2 Place)[] breaches = [];
    float next;

    public Witness(CharState one, float now, Often steered)
    {
        Seen = new(one, steered);
        // Not all in the same frame.
        next = now + Every * (one.Id % 7 / 7f);
    }

    public Seen Seen { get; }

    /// <summary>Takes in a frame, and tells what has been broken for too long; each statement once.</summary>
    public void Look(float now, float seconds, Action<Seen, Statement> tell)
    {
        Seen.Look(now, seconds);
        if (now < next) return;
        next = now + Every;
        if (Statements.For(Seen.One) is var asked && asked != statements) (statements, breaches) = (asked, new (float, Vector2)[asked.Length]);
        for (int i = 0; i < statements.Length; i++)
            if (IsBroken(statements[i], ref breaches[i], now) && told.Add(statements[i])) tell(Seen, statements[i]);
        Seen.Forget();
    }

    bool IsBroken(Statement statement, ref (float Since, Vector2 Place) breach, float now)
    {
        if (!statement.IsBroken(Seen))
        {
            breach = default;
            return false;
        }
        if (breach.Since == 0 || Vector2.Distance(Seen.Place, breach.Place) > statement.Within) breach = (now, Seen.Place);
        if (now - breach.Since < statement.Patience) return false;
        if (statement.Excuse?.Invoke(Seen) != true) return true;
        breach = (now, Seen.Place);
        return false;
    }
}
