using Grpc.Core;
using LocalServer.Calls;

namespace LocalServer.Accounts;

/// <summary>Slows down who guesses the password or code of an e-mail address, known here or not.</summary>
static class Guesses
{
    const int Limit = 5;
    const long Pause = 60;

    /// <summary>
    /// Refuses an address that has had its misses. Each try counts as one until it proves right, so that many at once get no further
    /// than one after the other. True when it is the last one for now.
    /// </summary>
    public static bool Begin(Call call, string email)
    {
        // A miss that is yet to come is one from when the clock was ahead.
        call.Run("DELETE FROM guesses WHERE last <= @Over OR last > @Now", new { Over = call.Now - Pause, call.Now });
        if (Count(call, email) >= Limit) throw new Refusal(StatusCode.ResourceExhausted, "too many wrong answers; wait a minute");
        call.Run("""
            INSERT INTO guesses (email, count, last) VALUES (@email, 1, @Now)
            ON CONFLICT DO UPDATE SET count = count + 1, last = @Now
            """, new { email, call.Now });
        return Count(call, email) >= Limit;
    }

    public static void Forget(Call call, string email) => call.Run("DELETE FROM guesses WHERE email = @email", new { email });

    static int Count(Call call, string email) => call.Find<int>("SELECT count FROM guesses WHERE email = @email", new { email });
}
