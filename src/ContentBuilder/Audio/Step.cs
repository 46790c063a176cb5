/*
 * Turns one written word of a row into notes on a track. The constructor reads the word once into
 * a kind, pitches and a loudness, and Play acts on them. Play gives back the note that now sounds,
 * which the caller hands to the next step as its last, so steps must be played in order.
 */
namespace ContentBuilder.Audio;

/// <summary>One step of a row: a note, a chord, a rest, or the note before it going on.</summary>
sealed class Step
{
    enum Kind { Rest, Hold, AsWritten, WholeChord, OfChord, Notes, Glide }

    readonly Kind kind;
    readonly int[] notes = [];
    readonly float loudness = 1;

    /// <summary>
    /// The word must have at least one character, as its last one is read first. "3!" gives
    /// loudness 1.4 and the chord's note 3.
    /// </summary>
    public Step(double beats, string word)
    {
        Beats = beats;
        if (word[^1] is '!' or '?')
        {
            loudness = word[^1] == '!' ? 1.4f : 0.5f;
            word = word[..^1];
        }

        // A lone "!" or "?" is empty by now, and must be caught before the cases that read
        // word[0].
        kind = word switch
        {
            "." => Kind.Rest,
            "-" => Kind.Hold,
            "x" => Kind.AsWritten,
            "*" => Kind.WholeChord,
            "" => throw new FormatException("'!' and '?' belong behind a note"),
            _ when char.IsDigit(word[0]) => Kind.OfChord,
            _ when word[0] == '~' => Kind.Glide,
            _ => Kind.Notes,
        };
        if (kind == Kind.OfChord) notes = [(int)AudioLine.Number(word, 1, 20)];
        if (kind == Kind.Glide) notes = [Pitch.Parse(word[1..])];
        if (kind == Kind.Notes) notes = [.. word.Split('+').Select(Pitch.Parse)];
    }

    public double Beats { get; }

    /// <summary>Adds the step to its track.</summary>
    /// <returns>The note that now sounds; null for none.</returns>
    public SongNote? Play(Track track, SongNote? last, double beat, Chord chord)
    {
        if (kind == Kind.Rest) return null;
        // A glide with no note before it falls through and starts a note at its own pitch.
        if (kind == Kind.Hold || (kind == Kind.Glide && last != null))
        {
            // Lengthens the very object that already lies in the track. After a rest there is
            // none, and the hold stays silent.
            if (last != null) last.Beats += Beats;
            if (kind == Kind.Glide) last!.Glides.Add((beat, notes[0]));
            return last;
        }

        int[] pitches = kind switch
        {
            Kind.AsWritten => [Pitch.MiddleC],
            Kind.WholeChord => chord.Close(track.From),
            Kind.OfChord => [chord.Note(notes[0], track.From)],
            _ => notes,
        };
        var note = new SongNote(beat, pitches, loudness) { Beats = Beats };
        track.Notes.Add(note);
        return note;
    }
}
