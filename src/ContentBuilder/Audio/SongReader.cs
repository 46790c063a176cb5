/*
 * Builds a Song line by line: ReadLine hands each line to the section or track that is open, or to
 * the song as a whole when neither is. Tracks have to stand above the rows that name them, and
 * sections above the 'like' or 'play' that uses them. Sections only collect rows; 'play' makes
 * them write their notes into the tracks, one section after the other.
 */
namespace ContentBuilder.Audio;

/// <summary>Reads ".song" files. The words are explained in the README beside the sounds.</summary>
sealed class SongReader(SourceFile file, AudioText text)
{
    readonly Song song = new();
    readonly Dictionary<string, SongSection> sections = [];
    /// <summary>
    /// At most one of section and track is set; it decides who gets the lines that follow.
    /// </summary>
    SongSection? section;
    Track? track;
    bool isPlayed;

    public static Song Read(SourceFile file, AudioText text)
    {
        SongReader reader = new(file, text);
        text.Read(file, reader.ReadLine);
        if (!reader.isPlayed) text.Add(file, 1, "there is no 'play' that says in which order the sections come");
        return reader.song;
    }

    void ReadLine(AudioLine line)
    {
        switch (line.Key)
        {
            case "track":
                section = null;
                if (song.Tracks.Exists(other => other.Name == line[1])) throw new FormatException($"there are two tracks '{line[1]}'");
                song.Tracks.Add(track = new(line[1], Instrument(line[2])));
                line.NoMoreThan(2);
                break;
            case "section":
                track = null;
                if (line.Count > 1 && line[2] != "like")
                    throw new FormatException($"after the name comes nothing or 'like' and another section, not '{line[2]}'");
                // The other section is looked up before this one is stored, so a section cannot be
                // like itself.
                section = new SongSection(song, line.Count > 1 ? Section(line[3]) : null);
                if (!sections.TryAdd(line[1], section)) throw new FormatException($"there are two sections '{line[1]}'");
                line.NoMoreThan(3);
                break;
            case "play":
                (section, track, isPlayed) = (null, null, true);
                // Bars is both the length so far and the place of the next section: with 4, 8 and
                // 4 bars, they start at bars 0, 4 and 12, and the song has 16. A section named
                // twice is written twice.
                foreach (string name in line.Values()) song.Bars += Section(name).Play(song.Bars);
                break;
            default:
                // After 'play' neither is open, so settings of the whole song can stand there as
                // well as at the top.
                if (section != null) section.Read(line);
                else if (track != null) ReadTrack(track, line);
                else ReadWhole(line);
                break;
        }
    }

    /// <summary>Instruments are sounds in a folder of their own, beside that of the song.</summary>
    SoundPatch Instrument(string name)
    {
        // From the folder "a/Music", the instrument "Bass" becomes "a/Instrument/Bass.sound"; the
        // song's folder therefore needs a parent.
        string beside = $"Instrument/{name}.sound";
        SourceFile sound = new($"{file.Folder[..file.Folder.LastIndexOf('/')]}/{beside}", Path.Combine(Path.GetDirectoryName(file.File)!, "..", beside));
        // The instrument is read with the song's own text, so its mistakes also keep the song from
        // being rendered.
        return SoundReader.Read(sound, text) ?? throw new FormatException($"there is no instrument '{name}'");
    }

    SongSection Section(string name) =>
        sections.TryGetValue(name, out SongSection? found) ? found : throw new FormatException($"there is no section '{name}' above");

    void ReadWhole(AudioLine line)
    {
        switch (line.Key)
        {
            case "level": song.Level = line.Number(1, -60, -6); break;
            case "tempo": song.Tempo = line.Number(1, 20, 400); break;
            // Sections check their rows against this while they are read, so it belongs above
            // them.
            case "bar": song.BeatsInBar = (int)line.Number(1, 1, 16); break;
            // "swing 1/8 0.6" puts the second eighth of a beat at 0.6 instead of 0.5 beats; 0.5 is
            // straight.
            case "swing": (song.SwingBeats, song.SwingPart) = (Beats(line[1]), line.Number(2, 0.5, 0.8)); break;
            case "room": song.RoomSeconds = line.Number(1, 0.1, 10); break;
            case "ends": song.Ends = true; break;
            default: throw line.Unknown();
        }

        line.NoMoreThan(line.Key switch { "swing" => 2, "ends" => 0, _ => 1 });
    }

    void ReadTrack(Track of, AudioLine line)
    {
        switch (line.Key)
        {
            case "level": of.Level = line.Number(1, -80, -6); break;
            case "pan": of.Pan = line.Number(1, -1, 1); break;
            case "wide": of.Width = line.Number(1, 0, 1); break;
            case "room": of.Room = line.Number(1, 0, 2); break;
            case "echo": (of.EchoBeats, of.EchoFeedback, of.EchoAmount) = (Beats(line[1]), line.Number(2, 0, 0.9), line.Number(3, 0, 1)); break;
            case "from": of.From = Pitch.Parse(line[1]); break;
            case "hold": of.Hold = line.Number(1, 0.05, 4); break;
            case "duck":
                // The list holds only the tracks read so far, and the track itself is left out, so
                // it cannot step back for its own notes.
                of.Duck = song.Tracks.Find(other => other.Name == line[1] && other != of) ?? throw new FormatException($"there is no track '{line[1]}' above");
                of.DuckAmount = line.Number(2, 0, 1);
                break;
            default: throw line.Unknown();
        }

        line.NoMoreThan(line.Key switch { "echo" => 3, "duck" => 2, _ => 1 });
    }

    /// <summary>A part of a whole note, as in "1/8", in beats.</summary>
    public static double Beats(string text)
    {
        int slash = text.IndexOf('/');
        if (slash < 0) throw new FormatException($"'{text}' is not a length like 1/8");
        return 4 * AudioLine.Number(text[..slash], 1, 64) / AudioLine.Number(text[(slash + 1)..], 1, 64);
    }
}
