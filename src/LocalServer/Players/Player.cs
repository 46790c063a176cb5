/*
 * Loads a row of the table users into an object, lets callers change it in memory and writes it
 * back as a whole. No change reaches the table before Store runs, and Store leaves the columns
 * behind Created and LastCall alone. Find answers null for an unknown id, where Require ends the
 * call with NotFound.
 */
using System.Text.Json;
using Grpc.Core;
using LocalServer.Calls;

namespace LocalServer.Players;

/// <summary>A row of the table users: what a player shows of himself.</summary>
sealed class Player
{
    const int LongestName = 64;

    public string Id { get; init; } = "";
    public string Name { get; set; } = "";
    public string AvatarId { get; set; } = "";
    public string AvatarUrl { get; set; } = "";
    public string Country { get; set; } = "";
    public string FrameId { get; set; } = "";

    /// <summary>A JSON list.</summary>
    public string Badges { get; set; } = "[]";

    public long Created { get; init; }
    public long Updated { get; set; }
    public long LastCall { get; init; }

    public string[] BadgeIds
    {
        // Parses the JSON anew on each read, so changing an element of the returned array is lost;
        // assign a whole array instead.
        get => JsonSerializer.Deserialize<string[]>(Badges)!;
        set => Badges = JsonSerializer.Serialize(value);
    }

    public static bool IsName(string text) => text.Length is > 0 and <= LongestName && !text.Any(char.IsControl);

    public static Player? Find(Call call, string id) => call.Find<Player>("SELECT * FROM users WHERE id = @id", new { id });

    public static Player Require(Call call, string id) => Find(call, id) ?? throw new Refusal(StatusCode.NotFound, "no such user");

    public void Store(Call call)
    {
        Updated = call.Now;
        call.Run("""
            UPDATE users SET name = @Name, avatarId = @AvatarId, avatarUrl = @AvatarUrl, country = @Country, frameId = @FrameId,
                badges = @Badges, updated = @Updated
            WHERE id = @Id
            """, this);
    }
}
