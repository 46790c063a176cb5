namespace Quelto.Norvek.Internal;

/// <summary>The situation of a purchase to the wire. The backend wants all texts and numbers, also empty ones.</summary>
static class GrpcCheckoutProtoMapper
{
    public static Wire.CheckoutSessionData? MapCheckoutSessionData(CheckoutSessionData? source) =>
        source == null ? null : new() { Metadata = Map(source.VerificationData), PurchaseTraceId = source.PurchaseTraceId ?? "" };

    static Wire.Metadata? Map(VerificationData? source) => source == null ? null : new()
    {
        Placement = source.Placement ?? "",
        Discount = source.Discount,
        PurchaseCount = source.PurchaseCount,
        ProductFamily = source.ProductFamily ?? "",
        AppVersion = source.AppVersion ?? "",
        QueltoplimsaVersion = source.QueltoPlimsaVersion ?? "",
        OsVersion = source.OsVersion ?? "",
        Device = source.Device ?? "",
        Connectivity = source.Connectivity ?? "",
        Locale = source.Locale ?? "",
        SessionData = Map(source.SessionData),
        QueltotuneSessionData = Map(source.QueltoTuneSessionData),
        AttributionSdkData = source.AttributionSdkData is { } ads ? new() { AppToken = ads.AppToken ?? "", AdId = ads.AdId ?? "" } : null,
        AdditionalUserIdentifiers = Map(source.AdditionalUserIdentifiers),
        UserAdvertisingPreferences = Map(source.UserAdvertisingPreferences),
        Context = source.Context == null ? null : ProtobufExtensions.StructFromDict(source.Context),
    };

    static Wire.QanSessionData? Map(QanSessionData? source) => source == null ? null : new()
    {
        SessionId = source.SessionId ?? "", SessionLengthSeconds = source.SessionLengthSeconds, SessionCount = source.SessionCount,
    };

    static Wire.QueltoTuneSessionData? Map(QueltoTuneSessionData? source) => source == null ? null : new()
    {
        AbTestUuid = source.AbTestUuid ?? "",
        CohortUuid = source.CohortUuid ?? "",
        SegmentUuid = source.SegmentUuid ?? "",
        VersionUuid = source.VersionUuid ?? "",
        AbTestVersionNumber = source.AbTestVersionNumber ?? "",
    };

    static Wire.UserIdentifiers? Map(UserIdentifiers? source) => source == null ? null : new()
    {
        QueltoUserId = source.QueltoUserId ?? "", UserVendorId = source.UserVendorId ?? "", AdvertisingId = source.AdvertisingId ?? "",
    };

    static Wire.UserAdvertisingPreferences? Map(UserAdvertisingPreferences? source) => source == null ? null : new()
    {
        LimitAdTracking = source.LimitAdTracking, AdsConsentGiven = source.AdsConsentGiven, AnalyticsConsentGiven = source.AnalyticsConsentGiven,
    };
}
