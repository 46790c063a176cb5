using Engine.Audio;

namespace ContentBuilder.Audio;

/// <summary>A sound as it is written in a ".sound" file. A song can play it as an instrument: written for middle C, it follows the notes.</summary>
sealed class SoundPatch
{
    public readonly List<Layer> Layers = [];

    /// <summary>The loudness of the finished clip, in LUFS.</summary>
    public double Level = -22;

    /// <summary>The seconds for which the sound is held when nobody plays it as a note.</summary>
    public double Held;

    /// <summary>The length of a clip that goes on without end; 0 for one that ends.</summary>
    public double Loop;

    /// <summary>How often the sound is played into the clip.</summary>
    public int Takes = 1;

    /// <summary>The semitones between the highest and the lowest of the takes.</summary>
    public double TakeSpread;

    public double Drive;
    public double EchoSeconds;
    public double EchoFeedback;
    public double EchoAmount;
    public double ReverbAmount;
    public double ReverbSeconds;

    /// <summary>Plays the sound once, as loud as its layers say.</summary>
    /// <param name="note">Its pitch and length.</param>
    /// <param name="seed">Another seed, another noise.</param>
    public float[] Play(PlayedNote note, uint seed = 0)
    {
        double length = 0;
        foreach (Layer layer in Layers) length = Math.Max(length, layer.Starts.Max() + layer.Envelope.Length(note.Held));
        if (EchoAmount > 0) length += EchoSeconds * Math.Min(20, 1 + Math.Ceiling(-6 / Math.Log2(EchoFeedback + 0.01)));
        if (ReverbAmount > 0) length += ReverbSeconds;
        var samples = new float[(int)(Math.Min(length, 60) * AudioClip.Rate) + 1];

        foreach (Layer layer in Layers)
        {
            seed += 100;
            for (int i = 0; i < layer.Starts.Length; i++) LayerRenderer.Render(layer, samples, layer.Starts[i], note, seed + (uint)(10 * i));
        }

        if (Drive > 0) Effects.Distort(samples, Drive);
        if (EchoAmount > 0) Effects.Echo(samples, EchoSeconds, EchoFeedback, EchoAmount);
        if (ReverbAmount > 0)
        {
            float[] dry = [.. samples];
            new Reverb(ReverbSeconds).Add(dry, samples, new float[samples.Length], (float)ReverbAmount);
        }

        return samples;
    }
}
