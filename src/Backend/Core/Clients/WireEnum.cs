using System.Globalization;

namespace Quelto.Norvek.Internal;

/// <summary>Values of enums on their way between the wire and our records. Other versions may send numbers that this one doesn't know.</summary>
static class WireEnum
{
    /// <summary>Gives the fallback for an unknown number.</summary>
    public static T KnownOr<T>(T value, T fallback) where T : struct, Enum => Enum.IsDefined(value) ? value : fallback;

    /// <summary>Refuses an unknown number, where a wrong guess would do harm.</summary>
    public static T Known<T>(T value, string parameter) where T : struct, Enum => Enum.IsDefined(value)
        ? value
        : throw new ArgumentOutOfRangeException(parameter, value, $"Unsupported {parameter} value: {Convert.ToInt32(value, CultureInfo.InvariantCulture)}");
}
