using Engine.Audio;

namespace ContentBuilder.Audio;

/// <summary>A fixed filter of second order.</summary>
struct Biquad
{
    readonly double b0, b1, b2, a1, a2;
    double x1, x2, y1, y2;

    Biquad(double b0, double b1, double b2, double a0, double a1, double a2) =>
        (this.b0, this.b1, this.b2, this.a1, this.a2) = (b0 / a0, b1 / a0, b2 / a0, a1 / a0, a2 / a0);

    public static Biquad Highpass(double hertz, double quality)
    {
        (double cos, double alpha) = Angle(hertz, quality);
        return new Biquad((1 + cos) / 2, -(1 + cos), (1 + cos) / 2, 1 + alpha, -2 * cos, 1 - alpha);
    }

    /// <summary>Raises all above a frequency by some decibels.</summary>
    public static Biquad HighShelf(double hertz, double quality, double decibels)
    {
        (double cos, double alpha) = Angle(hertz, quality);
        double gain = Math.Pow(10, decibels / 40);
        double slope = 2 * Math.Sqrt(gain) * alpha;
        return new Biquad(
            gain * (gain + 1 + ((gain - 1) * cos) + slope),
            -2 * gain * (gain - 1 + ((gain + 1) * cos)),
            gain * (gain + 1 + ((gain - 1) * cos) - slope),
            gain + 1 - ((gain - 1) * cos) + slope,
            2 * (gain - 1 - ((gain + 1) * cos)),
            gain + 1 - ((gain - 1) * cos) - slope);
    }

    public double Next(double x)
    {
        double y = (b0 * x) + (b1 * x1) + (b2 * x2) - (a1 * y1) - (a2 * y2);
        (x2, x1, y2, y1) = (x1, x, y1, y);
        return y;
    }

    static (double Cos, double Alpha) Angle(double hertz, double quality)
    {
        double angle = 2 * Math.PI * hertz / AudioClip.Rate;
        return (Math.Cos(angle), Math.Sin(angle) / (2 * quality));
    }
}
