using Engine.Audio;

namespace ContentBuilder.Audio;

/// <summary>
/// Plays a song: one track after the other, then all together in one room. A minute of a track takes 10 MB, so all of them share one place; other songs
/// keep the other cores busy.
/// </summary>
sealed class SongRenderer
{
    const int Rate = AudioClip.Rate;

    /// <summary>How long the end may ring on. A song without end starts so much earlier, unheard: its start then rings with its end.</summary>
    const int Tail = 6 * Rate;

    readonly Song song;
    readonly int length;
    readonly float[] left;
    readonly float[] right;
    readonly float[] room;

    /// <summary>The track that is being played.</summary>
    readonly float[] samples;

    SongRenderer(Song song)
    {
        this.song = song;
        length = Samples(song.Bars * song.BeatsInBar);
        left = new float[length + Tail];
        right = new float[length + Tail];
        room = new float[length + Tail];
        samples = new float[length + Tail];
    }

    public static AudioClip Render(Song song) => new SongRenderer(song).Render();

    AudioClip Render()
    {
        foreach (Track track in song.Tracks)
        {
            Play(track);
            Mix(track);
        }
        new Reverb(song.RoomSeconds).Add(room, left, right, 0.25f);
        Effects.RemoveRumble(left);
        Effects.RemoveRumble(right);
        return song.Ends ? Mastering.Finish(song.Level, Effects.TrimEnd(left, right)) : Mastering.Finish(song.Level, left[Tail..], right[Tail..]);
    }

    int Samples(double beat) => (int)Math.Round(song.Seconds(beat) * Rate);

    /// <summary>A track by itself, as loud as it should be.</summary>
    void Play(Track track)
    {
        Array.Clear(samples);
        var known = new Dictionary<(int Pitch, int Held), float[]>();
        var human = new Noise(1);
        foreach (SongNote note in track.Notes)
        {
            int start = Samples(note.Beat);
            double held = (song.Seconds(note.Beat + note.Beats) - song.Seconds(note.Beat)) * track.Hold;
            float loudness = note.Loudness * Stress(note.Beat) * (1 + (0.08f * human.Next()));
            foreach (int pitch in note.Pitches)
            {
                (int, int) key = (pitch, (int)(held * 1000));
                if (note.Glides.Count > 0 || !known.TryGetValue(key, out float[]? sound))
                {
                    sound = track.Sound.Play(new PlayedNote(held, Glide(note, pitch)));
                    if (note.Glides.Count == 0) known[key] = sound;
                }

                Add(sound, loudness, start);
            }
        }

        if (!song.Ends)
        {
            // Plays the song's last seconds before its start, so that their echoes ring on there.
            samples.AsSpan(..length).CopyTo(samples.AsSpan(Tail));
            for (int i = Tail - 1; i >= 0; i--) samples[i] = samples[i + length];
        }

        if (track.EchoAmount > 0) Effects.Echo(samples, song.Seconds(track.EchoBeats), track.EchoFeedback, track.EchoAmount);
        float gain = (float)Math.Pow(10, (track.Level - Loudness.Measure(samples)) / 20);
        for (int i = 0; i < samples.Length; i++) samples[i] *= float.IsFinite(gain) ? gain : 0;
    }

    /// <summary>A band leans on the first beat of a bar, and lets go between the beats.</summary>
    float Stress(double beat) => beat % song.BeatsInBar < 0.01 ? 1.12f : beat % 1 < 0.01 ? 1 : 0.88f;

    /// <summary>Adds a note to its track; what reaches beyond the end of a song without end is heard at its start.</summary>
    void Add(float[] sound, float loudness, int start)
    {
        int end = song.Ends ? samples.Length : length;
        for (int i = 0; i < sound.Length; i++)
        {
            int at = start + i;
            if (at >= end)
            {
                if (song.Ends) return;
                at %= length;
            }

            samples[at] += loudness * sound[i];
        }
    }

    /// <summary>From one pitch to the next within a sixteenth of a second, like a finger on a string.</summary>
    Curve Glide(SongNote note, int pitch)
    {
        const double slide = 0.06;
        List<double> times = [0], ratios = [Ratio(pitch)];
        foreach ((double beat, int to) in note.Glides)
        {
            double start = Math.Max(times[^1], song.Seconds(beat) - song.Seconds(note.Beat));
            times.AddRange([start, start + slide]);
            ratios.AddRange([ratios[^1], Ratio(to)]);
        }

        return Curve.Glide([.. times], [.. ratios]);
    }

    static double Ratio(int pitch) => Math.Pow(2, (pitch - Pitch.MiddleC) / 12.0);

    void Mix(Track track)
    {
        if (track.Duck != null) Duck(track);
        float toLeft = (float)Math.Min(1, 1 - track.Pan);
        float toRight = (float)Math.Min(1, 1 + track.Pan);
        int delay = Rate / 90;
        for (int i = 0; i < samples.Length; i++)
        {
            // A late copy, added on one side and taken away on the other, makes a sound wide; both sides together are as before.
            float side = i >= delay ? (float)track.Width * samples[i - delay] : 0;
            left[i] += toLeft * (samples[i] + side);
            right[i] += toRight * (samples[i] - side);
            room[i] += (float)track.Room * samples[i];
        }
    }

    void Duck(Track track)
    {
        const double back = 0.3;
        var gains = new float[samples.Length];
        Array.Fill(gains, 1);
        foreach (SongNote note in track.Duck!.Notes)
        {
            int start = Samples(note.Beat) + (song.Ends ? 0 : Tail);
            for (int i = 0; i < back * Rate; i++)
            {
                int at = start + i;
                if (at >= gains.Length) at -= song.Ends ? gains.Length : length;
                if (at < 0 || at >= gains.Length) break;
                gains[at] = Math.Min(gains[at], 1 - (float)(track.DuckAmount * (1 - (i / (back * Rate)))));
            }
        }

        float gain = 1;
        for (int i = 0; i < samples.Length; i++) samples[i] *= gain += 0.01f * (gains[i] - gain);
    }
}
