using System.Buffers.Binary;
using System.Security.Cryptography;
using System.Text;

namespace LocalServer.LiveOps.StreakTournament;

/// <summary>
/// The other participants of a tournament's race, whom the server makes up. Nothing of them is stored: whoever asks again finds the same ones, with the
/// points that they have by then.
/// </summary>
static class StreakTournamentBots
{
    const int Count = 19, FewestPoints = 300, MostPoints = 5700;
    const double FastestStart = 0.7, SlowestStart = 1.4;

    static readonly string[] Names =
    [
        "Ada", "Bruno", "Cleo", "Dario", "Edda", "Finn", "Greta", "Hugo", "Ines", "Jonas", "Kaya", "Leo", "Mila", "Nils", "Olga", "Pablo", "Quinn", "Rosa",
        "Sami", "Tara", "Ugo", "Vera", "Wim", "Xenia", "Yuri", "Zoe",
    ];

    /// <param name="race">With the points that testers gave them.</param>
    /// <param name="place">Tells the races of all players and containers apart.</param>
    /// <param name="now">Unix seconds.</param>
    public static IEnumerable<Wire.PlayerData> In(StreakTournamentRace race, string place, long now)
    {
        double part = race.IsOver(now) ? 1 : Math.Clamp((double)(now - race.Starts) / StreakTournamentRace.CycleDuration, 0, 1);
        for (int number = 1; number <= Count; number++)
        {
            string id = "bot-" + number;
            Random dice = new(SeedOf($"{place}/{race.CycleId}/{number}"));
            string name = Names[dice.Next(Names.Length)] + dice.Next(10, 100);
            int pointsAtEnd = dice.Next(FewestPoints, MostPoints + 1);
            // Below 1 the bot gets most of his points early in the race, above 1 late.
            double start = FastestStart + dice.NextDouble() * (SlowestStart - FastestStart);
            double points = pointsAtEnd * Math.Pow(part, start);
            yield return new() { UserId = id, DisplayName = name, Points = race.BotScores.TryGetValue(id, out int given) ? given : (long)points };
        }
    }

    /// <summary>A number that a text has in every process, unlike its own hash code.</summary>
    static int SeedOf(string text) => BinaryPrimitives.ReadInt32LittleEndian(SHA256.HashData(Encoding.UTF8.GetBytes(text)));
}
