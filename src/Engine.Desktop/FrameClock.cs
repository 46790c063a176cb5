using System.Diagnostics;

namespace Engine.Desktop;

/// <summary>
/// Measures frames in real time. The display shows pictures at even distances although the process wakes up a little early or
/// late, so lengths near a whole number of pictures count as such: things then move evenly. What that leaves over is made good.
/// </summary>
sealed class FrameClock
{
    /// <summary>The most seconds of one frame: after a hitch the game slows down, it doesn't leap.</summary>
    public const double Longest = 0.1;

    long last = Stopwatch.GetTimestamp();
    double owed;

    /// <summary>Seconds since the last call, waiting where a display without a rhythm of its own would let the game run too fast.</summary>
    /// <param name="picture">The seconds for which the display shows one picture.</param>
    public float Next(double picture)
    {
        double passed;
        while ((passed = Stopwatch.GetElapsedTime(last).TotalSeconds) < picture * 0.9) Thread.Sleep(passed < picture * 0.9 - 0.002 ? 1 : 0);
        last = Stopwatch.GetTimestamp();
        return (float)Smooth(passed, picture);
    }

    public double Smooth(double passed, double picture)
    {
        if (passed > Longest)
        {
            owed = 0;
            return Longest;
        }
        passed += owed;
        double pictures = Math.Round(passed / picture), even = pictures * picture;
        if (pictures < 1 || Math.Abs(passed - even) > picture / 4) even = passed;
        owed = passed - even;
        return even;
    }
}
