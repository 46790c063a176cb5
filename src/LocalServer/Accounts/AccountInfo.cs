/*
 * Gathers the caller's account for the wire from the player's record, the identities by kind and
 * the publisherIds table. Accounts.Read fills the same message for a user given by id, so a new
 * field has to be added in both places.
 */
using Google.Protobuf.WellKnownTypes;
using LocalServer.Calls;
using LocalServer.Players;

namespace LocalServer.Accounts;

static class AccountInfo
{
    /// <summary>The caller's account, with every way to sign in to it.</summary>
    public static Wire.Account Of(Call call)
    {
        string user = call.User;
        // The caller is taken to have a player record; without one the fields below could not be
        // read.
        Player player = Player.Find(call, user)!;
        // Kept as an array because the ids are used twice, as Devices and as DeviceIds. Of e-mail
        // and Google identities only the first is sent, or an empty string when there is none.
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
}
