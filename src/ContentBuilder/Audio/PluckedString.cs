namespace ContentBuilder.Audio;

/// <summary>A string that was plucked once: what it gave is heard again a period later, each time a little duller.</summary>
sealed class PluckedString
{
    readonly float[] past;
    int now;

    public PluckedString(double longestPeriod, ref Noise noise)
    {
        past = new float[(int)longestPeriod + 4];
        float middle = 0, last = 0;
        for (int i = 0; i < past.Length; i++)
        {
            last += 0.5f * (noise.Next() - last);
            past[i] = last;
            middle += last / past.Length;
        }

        for (int i = 0; i < past.Length; i++) past[i] = 2 * (past[i] - middle);
    }

    public float Next(double period)
    {
        // The mean of two neighbours is half a sample late and dulls the tone.
        double delay = Math.Clamp(period - 0.5, 1, past.Length - 3);
        int whole = (int)delay;
        float part = (float)(delay - whole);
        float sample = 0.5f * (((1 - part) * (Ago(whole) + Ago(whole + 1))) + (part * (Ago(whole + 1) + Ago(whole + 2))));
        past[now] = sample;
        now = (now + 1) % past.Length;
        return sample;
    }

    float Ago(int samples) => past[(now - samples + past.Length) % past.Length];
}
