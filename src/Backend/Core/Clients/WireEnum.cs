using System.Globalization;

namespace Quelto.Norvek.Internal;

static class WireEnum
{
    /// <summary>Refuses numbers that this version doesn't know, where a wrong guess would do harm.</summary>
    public static T Known<T>(T value, string parameter) where T : struct, Enum => Enum.IsDefined(value)
        ? value
        : throw new ArgumentOutOfRangeException(parameter, value, $"Unsupported {parameter} value: {Convert.ToInt32(value, CultureInfo.InvariantCulture)}");
}
