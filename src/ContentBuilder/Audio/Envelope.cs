namespace ContentBuilder.Audio;

/// <summary>How a note swells and dies: up in the attack, down to the sustained part (0 to 1) in the decay, and to nothing in the release.</summary>
readonly record struct Envelope(double Attack, double Decay, double Sustain, double Release)
{
    /// <summary>How long a note sounds that is held for so many seconds. A note without sustain and release always rings out.</summary>
    public double Length(double held)
    {
        double ringing = Sustain > 0 ? double.MaxValue : Attack + Decay;
        return Release > 0 || Sustain > 0 ? Math.Min(ringing, Math.Max(held, Attack) + Release) : ringing;
    }

    public double At(double time, double held)
    {
        if (Release == 0 && Sustain == 0) return Held(time);
        held = Math.Max(held, Attack);
        return time < held ? Held(time) : Held(held) * Fall(time - held, Release);
    }

    double Held(double time) => time < Attack ? time / Attack : Sustain + ((1 - Sustain) * Fall(time - Attack, Decay));

    /// <summary>Falls like struck things do, by 60 dB, and ends at 0.</summary>
    static double Fall(double time, double length) => time >= length ? 0 : (Math.Exp(-6.9 * time / length) - 0.001) / 0.999;
}
