using System.Globalization;

/// <summary>What records do with their stamps when the clock was once ahead.</summary>
static class Stamps
{
    public static void SetBack(Dictionary<int, long> stamps, long seconds)
    {
        foreach (int key in stamps.Keys) stamps[key] = Math.Min(stamps[key], seconds);
    }

    /// <summary>For a date in the form "o".</summary>
    public static void SetBack(ref string? date, DateTime now)
    {
        if (DateTime.TryParse(date, CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind, out DateTime stamp) && stamp > now) date = now.ToString("o");
    }
}
