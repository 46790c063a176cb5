namespace ContentBuilder.Audio;

/// <summary>
/// A value that moves with time, written as its start and then "seconds:value" for each point that follows: "800 0.1:200 0.5:100".
/// After the last point it stays.
/// </summary>
sealed class Curve
{
    readonly double[] times;
    readonly double[] values;
    readonly bool isRatio;

    Curve(double[] times, double[] values, bool isRatio) => (this.times, this.values, this.isRatio) = (times, values, isRatio);

    /// <param name="isRatio">Pitches move by equal ratios in equal times, loudness by equal steps.</param>
    public static Curve Parse(ReadOnlySpan<string> words, Func<string, double> value, bool isRatio)
    {
        if (words.Length == 0) throw new FormatException("a value is missing");
        var times = new double[words.Length];
        var values = new double[words.Length];
        values[0] = value(words[0]);
        for (int i = 1; i < words.Length; i++)
        {
            int colon = words[i].IndexOf(':');
            if (colon < 0) throw new FormatException($"'{words[i]}' is not a point like 0.2:{words[0]}");
            times[i] = AudioLine.Number(words[i][..colon], times[i - 1], 60);
            values[i] = value(words[i][(colon + 1)..]);
        }

        return new Curve(times, values, isRatio);
    }

    public static Curve Of(double value) => new([0], [value], false);

    /// <summary>Notes that glide into each other: each point is a time and a ratio.</summary>
    public static Curve Glide(double[] times, double[] ratios) => new(times, ratios, true);

    public double At(double time)
    {
        int next = 0;
        while (next < times.Length && times[next] <= time) next++;
        if (next == 0) return values[0];
        if (next == times.Length) return values[^1];
        double part = (time - times[next - 1]) / (times[next] - times[next - 1]);
        (double from, double to) = (values[next - 1], values[next]);
        return isRatio ? from * Math.Pow(to / from, part) : from + ((to - from) * part);
    }
}
