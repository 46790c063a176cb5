using Engine.Audio;

namespace ContentBuilder.Audio;

/// <summary>A filter of second order that never moves, for measuring loudness and taking away rumble.</summary>
struct Biquad
{
    readonly double b0, b1, b2, a1, a2;
    double x1, x2, y1, y2;

    Biquad(double b0, double b1, double b2, double a0, double a1, double a2) =>
        (this.b0, this.b1, this.b2, this.a1, this.a2) = (b0 / a0, b1 / a0, b2 / a0, a1 / a0, a2 / a0);

    public static Biquad Highpass(double hertz, double quality)
    {
        double angle = 2 * Math.PI * hertz / AudioClip.Rate;
        double cos = Math.Cos(angle);
        double alpha = Math.Sin(angle) / (2 * quality);
        return new Biquad((1 + cos) / 2, -(1 + cos), (1 + cos) / 2, 1 + alpha, -2 * cos, 1 - alpha);
    }

    /// <summary>Raises all that is well above a frequency by some decibels.</summary>
    public static Biquad HighShelf(double hertz, double quality, double decibels)
    {
        double corner = Math.Tan(Math.PI * hertz / AudioClip.Rate);
        double gain = Math.Pow(10, decibels / 20);
        double slope = corner / quality;
        double square = corner * corner;
        return new Biquad(
            gain + (Math.Sqrt(gain) * slope) + square,
            2 * (square - gain),
            gain - (Math.Sqrt(gain) * slope) + square,
            1 + slope + square,
            2 * (square - 1),
            1 - slope + square);
    }

    public double Next(double x)
    {
        double y = (b0 * x) + (b1 * x1) + (b2 * x2) - (a1 * y1) - (a2 * y2);
        (x2, x1, y2, y1) = (x1, x, y1, y);
        return y;
    }
}
