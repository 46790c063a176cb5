using System.Diagnostics.CodeAnalysis;

namespace Quelto.Norvek.Internal;

/// <summary>Accounts from the wire and to it.</summary>
static class AccountMapper
{
    [return: NotNullIfNotNull(nameof(source))]
    public static Account? MapAccount(Wire.Account? source) => source == null ? null : new()
    {
        User = MapUser(source.User),
        Email = source.Email,
        Devices = [.. source.Devices.Select(static device => new Device { Id = device.Id })],
        DisableTime = source.DisableTime?.ToDateTime(),
    };

    public static User? MapUser(Wire.User? source) => source == null ? null : new()
    {
        Id = source.Id,
        DisplayName = source.DisplayName,
        CountryCode = source.CountryCode,
        AvatarId = source.AvatarId,
        AvatarUrl = source.AvatarUrl,
        FrameId = source.FrameId,
        BadgeIds = [.. source.BadgeIds],
        FacebookId = source.FacebookId,
        GoogleId = source.GoogleId,
        CreateTime = source.CreateTime?.ToDateTime() ?? default,
        UpdateTime = source.UpdateTime?.ToDateTime() ?? default,
        AppleId = source.AppleId,
        GameCenterId = source.GamecenterId,
        DeviceIds = [.. source.DeviceIds],
        QueltoIds = [.. source.QueltoIds],
    };

    public static Wire.AccountGameCenter MapAccountGameCenter(AccountGameCenter source)
    {
        NorvekLogger.Accounts.Debug("Mapping AccountGameCenter with PublicKeyUrl: " + source.PublicKeyUrl);
        return new()
        {
            PlayerId = source.PlayerId ?? "",
            BundleId = source.BundleId ?? "",
            TimestampSeconds = source.TimestampSeconds,
            Salt = source.Salt ?? "",
            Signature = source.Signature ?? "",
            PublicKeyUrl = source.PublicKeyUrl ?? "",
        };
    }

    public static UnlinkDeviceStatus MapUnlinkDeviceStatus(Wire.UnlinkDeviceV2Resp.Types.UnlinkDeviceV2Status source) =>
        WireEnum.KnownOr((UnlinkDeviceStatus)source, UnlinkDeviceStatus.Failure);
}
