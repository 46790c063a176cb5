namespace ContentBuilder.Audio;

/// <summary>Music as it is written in a ".song" file, already laid out in time.</summary>
sealed class Song
{
    public double Level = -24;
    public double RoomSeconds = 1.5;

    /// <summary>Beats a minute.</summary>
    public double Tempo = 120;
    public int BeatsInBar = 4;

    /// <summary>The beats of a step that swings.</summary>
    public double SwingBeats = 0.5;

    /// <summary>The part of their time that the first of two such steps takes.</summary>
    public double SwingPart = 0.5;

    /// <summary>True when the music ends and rings out; else its end leads into its start.</summary>
    public bool Ends;

    public int Bars;
    public readonly List<Track> Tracks = [];

    public double Seconds(double beat)
    {
        double pair = 2 * SwingBeats;
        double whole = Math.Floor(beat / pair) * pair;
        double part = (beat - whole) / pair;
        part = part < 0.5 ? part * 2 * SwingPart : 1 - ((1 - part) * 2 * (1 - SwingPart));
        return (whole + (part * pair)) * 60 / Tempo;
    }
}

/// <summary>An instrument and what it plays.</summary>
sealed class Track(string name, SoundPatch sound)
{
    public readonly string Name = name;
    public readonly SoundPatch Sound = sound;

    public double Level = -24;
    public double Pan;
    public double Width;
    public double Room;
    public double EchoBeats;
    public double EchoFeedback;
    public double EchoAmount;

    /// <summary>The lowest root of chord notes.</summary>
    public int From = 48;

    /// <summary>The part of its time for which a note is held.</summary>
    public double Hold = 0.95;

    /// <summary>Steps back whenever this track plays.</summary>
    public Track? Duck;
    public double DuckAmount;

    public readonly List<SongNote> Notes = [];
}

/// <summary>A note of a track: when, how long and how loud. Its pitches sound together; later ones are glided to.</summary>
sealed record SongNote(double Beat, int[] Pitches, float Loudness)
{
    public double Beats;
    public readonly List<(double Beat, int Pitch)> Glides = [];
}
