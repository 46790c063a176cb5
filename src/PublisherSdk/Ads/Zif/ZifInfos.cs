/*
 * Turns the loose properties of a network event into two read-only objects for subscribers.
 * ZifSdkCallbacks makes both for each named event and passes on the one that fits, so absent keys
 * are normal here and give defaults instead of errors.
 */
using System.Globalization;

namespace Quelto.ZIF;

/// <summary>What an event of the ad network says about its advert.</summary>
public sealed class ZifAdInfo
{
    internal ZifAdInfo(IReadOnlyDictionary<string, object?> properties)
    {
        // A missing or null value gives an empty text, and a missing revenue gives 0, so
        // subscribers needn't check for null.
        Name = ZifSdkUtils.GetStringFromDictionary(properties, "name");
        Id = ZifSdkUtils.GetStringFromDictionary(properties, "id");
        AdFormat = ZifSdkUtils.GetStringFromDictionary(properties, "adFormat");
        Revenue = ZifSdkUtils.GetDoubleFromDictionary(properties, "revenue");
        CreativeId = ZifSdkUtils.GetStringFromDictionary(properties, "creativeId");
    }

    /// <summary>The event's own name.</summary>
    public string Name { get; }
    public string Id { get; }
    public string AdFormat { get; }
    public double Revenue { get; }
    public string CreativeId { get; }

    public override string ToString() =>
        string.Create(CultureInfo.InvariantCulture, $"[ZifAdInfo: name={Name}, id={Id}, adFormat={AdFormat}, revenue={Revenue}, creativeId={CreativeId}]");
}

/// <summary>What an event of the ad network says about a failure.</summary>
public sealed class ZifErrorInfo
{
    internal ZifErrorInfo(IReadOnlyDictionary<string, object?> properties)
    {
        // The code is -1 when it is missing or isn't a whole number in the range of int, which
        // keeps that case apart from a reported 0.
        Code = ZifSdkUtils.GetIntFromDictionary(properties, "errorCode", -1);
        Message = ZifSdkUtils.GetStringFromDictionary(properties, "errorMessage");
    }

    public int Code { get; }
    public string Message { get; }

    public override string ToString() => $"[ErrorInfo code: {Code}, message: {Message}]";
}
