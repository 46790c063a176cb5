/*
 * Reads, merges and deletes accounts by user id. Read puts the player's record, identities and
 * publisher ids into one message, while Absorb moves what is to survive from another account to
 * the caller's and ends with Delete. Since that removes the other user for good, anything new that
 * should outlive a merge must be moved before it.
 */
using Google.Protobuf.WellKnownTypes;
using LocalServer.Calls;
using LocalServer.Players;

namespace LocalServer.Accounts;

static class Accounts
{
    public static Wire.Account Read(Call call, string user)
    {
        // The user must exist: a missing record isn't turned into an empty account.
        Player player = Player.Find(call, user)!;
        // Used for two fields of the message, so the identities are read only once.
        string[] devices = [.. Identities.Of(call, user, Identities.Device)];
        return new()
        {
            Email = Identities.Of(call, user, Identities.Email).FirstOrDefault() ?? "",
            Devices = { devices.Select(id => new Wire.AccountDevice { Id = id }) },
            User = new()
            {
                Id = player.Id,
                DisplayName = player.Name,
                CountryCode = player.Country,
                AvatarId = player.AvatarId,
                AvatarUrl = player.AvatarUrl,
                FrameId = player.FrameId,
                BadgeIds = { player.BadgeIds },
                GoogleId = Identities.Of(call, user, Identities.Google).FirstOrDefault() ?? "",
                DeviceIds = { devices },
                QueltoIds = { call.List<string>("SELECT id FROM publisherIds WHERE user = @user", new { user }) },
                CreateTime = Timestamp.FromDateTimeOffset(DateTimeOffset.FromUnixTimeSeconds(player.Created)),
                UpdateTime = Timestamp.FromDateTimeOffset(DateTimeOffset.FromUnixTimeSeconds(player.Updated)),
            },
        };
    }

    /// <summary>The caller's account takes the ways to sign in to the other one; all else of that is gone.</summary>
    public static void Absorb(Call call, string other)
    {
        // The other id must differ from the caller's, or the last step would delete the caller's
        // own account.
        Identities.Move(call, other, call.User);
        // OR IGNORE skips a row whose move would break a uniqueness rule, instead of failing the
        // whole statement. Such a row stays with the other user.
        call.Run("UPDATE OR IGNORE publisherIds SET user = @User WHERE user = @other", new { call.User, other });
        Delete(call, other);
    }

    /// <summary>With everything that belongs to it.</summary>
    public static void Delete(Call call, string user) => call.Run("DELETE FROM users WHERE id = @user", new { user });
}
