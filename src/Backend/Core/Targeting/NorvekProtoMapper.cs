/*
 * Copies the parameters field by field into the wire message, so a property added to QxParams
 * reaches the backend only when it gets a line here too. Null texts become empty ones, because
 * protobuf's string properties throw on null.
 */
using System.Diagnostics.CodeAnalysis;

namespace Quelto.Norvek;

/// <summary>Puts what the backend is told of the player's device and activity into its message.</summary>
public static class NorvekProtoMapper
{
    /// <summary>
    /// Only a null source gives null. CustomParams has braces because entries are added to the map
    /// that the message already owns; a null dictionary adds none.
    /// </summary>
    [return: NotNullIfNotNull(nameof(source))]
    public static Wire.QXParams? MapQxParams(QxParams? source) => source == null ? null : new()
    {
        AppOpenCount = source.AppOpenCount,
        AppVersion = source.AppVersion ?? "",
        BundleId = source.BundleId ?? "",
        DeviceManufacturer = source.DeviceManufacturer ?? "",
        DeviceModel = source.DeviceModel ?? "",
        GamesCount = source.GamesCount,
        Platform = source.Platform ?? "",
        SessionsCount = source.SessionCount,
        UserId = source.UserId ?? "",
        QpVersion = source.QpVersion ?? "",
        AdvertisingId = source.AdvertisingId ?? "",
        BestScore = source.BestScore,
        DeveloperDeviceId = source.DeveloperDeviceId ?? "",
        Level = source.Level ?? "",
        WinRate = source.WinRate ?? "",
        AttributionSdkAdId = source.AttributionSdkAdId ?? "",
        Locale = source.Locale ?? "",
        SessionId = source.SessionId ?? "",
        ActivityDaysCount = source.ActivityDaysCount,
        DaysSinceInstall = source.DaysSinceInstall,
        LastActiveSince = source.LastActiveSince,
        CustomParams = { source.CustomParams ?? [] },
    };
}
