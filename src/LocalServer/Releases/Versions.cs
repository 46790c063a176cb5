using System.Globalization;

namespace LocalServer.Releases;

static class Versions
{
    /// <summary>Both ends belong to the range; an empty one is open.</summary>
    public static bool IsWithin(string version, string from, string to) => Compare(version, from) >= 0 && (to.Length == 0 || Compare(version, to) <= 0);

    /// <summary>Number by number: 1.10 is above 1.9, and 1.2 is 1.2.0.</summary>
    static int Compare(string one, string other)
    {
        int[] a = Numbers(one), b = Numbers(other);
        for (int i = 0; i < Math.Max(a.Length, b.Length); i++)
        {
            int order = a.ElementAtOrDefault(i).CompareTo(b.ElementAtOrDefault(i));
            if (order != 0) return order;
        }
        return 0;
    }

    /// <summary>What is no number, as "beta", counts as 0.</summary>
    static int[] Numbers(string version) =>
        [.. version.Split('.').Select(part => int.TryParse(part, NumberStyles.None, CultureInfo.InvariantCulture, out int number) ? number : 0)];
}
