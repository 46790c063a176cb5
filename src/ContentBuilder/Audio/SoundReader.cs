/*
 * Fills a SoundPatch from the lines of a text, both for sounds of their own and for the
 * instruments of songs. Lines above the first 'layer' set the whole sound, and later ones go to
 * the layer opened last, so the place of a line decides its meaning: 'drive' exists for both.
 * Numbers are held to ranges here, and the code that plays the sound relies on some of them.
 */
namespace ContentBuilder.Audio;

/// <summary>Reads ".sound" files. The words are explained in the README beside the sounds.</summary>
static class SoundReader
{
    /// <returns>Null when there is no such file.</returns>
    public static SoundPatch? Read(SourceFile file, AudioText text)
    {
        SoundPatch sound = new();
        Layer? layer = null;
        bool exists = text.Read(file, line =>
        {
            if (line.Key == "layer") sound.Layers.Add(layer = new());
            else if (layer == null) ReadWhole(sound, line);
            else ReadLayer(layer, line);
        });
        // A missing file is left to the caller, which gets null. A sound with mistakes is still
        // returned, so callers have to ask the text whether there were any.
        if (exists && sound.Layers.Count == 0) text.Add(file, 1, "there is no 'layer' in this sound");
        return exists ? sound : null;
    }

    static void ReadWhole(SoundPatch sound, AudioLine line)
    {
        switch (line.Key)
        {
            case "level": sound.Level = line.Number(1, -60, -6); break;
            case "hold": sound.Held = line.Number(1, 0, 20); break;
            // The range starts above 0 because a Loop of 0 stands for a clip that ends.
            case "loop": sound.Loop = line.Number(1, 0.1, 20); break;
            case "takes": (sound.Takes, sound.TakeSpread) = ((int)line.Number(1, 1, 8), line.Number(2, 0, 12)); break;
            case "drive": sound.Drive = line.Number(1, 0.01, 100); break;
            case "echo":
                (sound.EchoSeconds, sound.EchoFeedback, sound.EchoAmount) = (line.Number(1, 0.01, 2), line.Number(2, 0, 0.9), line.Number(3, 0, 1));
                break;
            case "reverb": (sound.ReverbAmount, sound.ReverbSeconds) = (line.Number(1, 0, 1), line.Number(2, 0.1, 10)); break;
            default: throw line.Unknown();
        }

        line.NoMoreThan(line.Key switch { "echo" => 3, "reverb" or "takes" => 2, _ => 1 });
    }

    static void ReadLayer(Layer layer, AudioLine line)
    {
        switch (line.Key)
        {
            case "wave":
                // Enum.TryParse also takes numbers, so a word that begins with a digit is turned
                // away. That is asked only after parsing succeeded, when the word surely has a
                // first character.
                if (!Enum.TryParse(line[1], true, out layer.Wave) || char.IsDigit(line[1][0]))
                    throw new FormatException($"'{line[1]}' is no wave; there are {string.Join(", ", Enum.GetNames<Wave>()).ToLowerInvariant()}");
                layer.Width = line.Number(2, 0.02, 0.98, 0.5);
                line.NoMoreThan(2);
                break;
            case "pitch": layer.Pitch = Curve.Parse(line.Values(), Pitch.ParseHertz, true); break;
            case "volume": layer.Volume = Curve.Parse(line.Values(), Volume, false); break;
            case "env":
                layer.Envelope = new Envelope(line.Number(1, 0, 20), line.Number(2, 0.001, 60), line.Number(3, 0, 1, 0), line.Number(4, 0, 20, 0));
                // Neither number is wrong alone, so this waits until the envelope is complete.
                if (layer.Envelope is { Sustain: > 0, Release: 0 }) throw new FormatException("a sustained sound needs a release");
                line.NoMoreThan(4);
                break;
            // There is at least one start, which SoundPatch.Play needs to find the latest. Every
            // further value plays the layer once more.
            case "at": layer.Starts = [line.Number(1, 0, 20), .. line.Values(2).ToArray().Select(word => AudioLine.Number(word, 0, 20))]; break;
            case "vibrato": (layer.VibratoRate, layer.VibratoDepth) = Pair(line, 50, 24); break;
            case "tremolo": (layer.TremoloRate, layer.TremoloDepth) = Pair(line, 200, 1); break;
            // The ratio is that of the second wave's pitch to the first: 2 puts it at 880 Hz under
            // a tone of 440 Hz. The rest of the line is the curve.
            case "bell": (layer.BellRatio, layer.BellAmount) = (line.Number(1, 0.01, 50), Curve.Parse(line.Values(2), Volume, false)); break;
            case "copies": (layer.Copies, layer.Detune) = ((int)line.Number(1, 1, 16), line.Number(2, 0, 1200)); line.NoMoreThan(2); break;
            case "drive": layer.Drive = line.Number(1, 0.01, 100); line.NoMoreThan(1); break;
            case "lowpass": AddFilter(layer, FilterKind.Lowpass, line); break;
            case "highpass": AddFilter(layer, FilterKind.Highpass, line); break;
            case "bandpass": AddFilter(layer, FilterKind.Bandpass, line); break;
            case "resonance":
                if (layer.Filters.Count == 0) throw new FormatException("'resonance' belongs below a filter");
                // Changes the filter added last, so the line has to follow its filter directly,
                // before another one is added.
                layer.Filters[^1].Resonance = line.Number(1, 0.3, 50);
                line.NoMoreThan(1);
                break;
            default: throw line.Unknown();
        }
    }

    /// <summary>
    /// Filters are added, not replaced, so a layer can have several, in the order of their lines.
    /// </summary>
    static void AddFilter(Layer layer, FilterKind kind, AudioLine line) =>
        layer.Filters.Add(new LayerFilter(kind, Curve.Parse(line.Values(), Pitch.ParseHertz, true)));

    static double Volume(string text) => AudioLine.Number(text, 0, 100);

    static (double First, double Second) Pair(AudioLine line, double mostFirst, double mostSecond)
    {
        line.NoMoreThan(2);
        return (line.Number(1, 0, mostFirst), line.Number(2, 0, mostSecond));
    }
}
