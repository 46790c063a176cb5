/*
 * Checks the mixer by its output: voices are attached to a Mixer, blocks of samples are pulled
 * from it, and the numbers are compared with the clips or with limits worked out from them. Play
 * and Mix work on the one mixer that a test has, so each call to Mix goes on where the last one
 * ended. No sound card and no game loop take part; time passes only through Mix, or through Skip
 * on a mixer that nobody listens to. Sine makes the clips, whose steepness and length are known
 * and so can be reckoned with.
 */
using Engine.Audio;

namespace Engine.Tests.Audio;

public class MixerTests
{
    readonly Mixer mixer = new();

    [Fact]
    public void A_voice_plays_its_clip_as_it_is()
    {
        AudioClip clip = Sine(441, 0.15f);
        Voice voice = Play(clip);

        short[] heard = Mix(0.1f);

        const int late = Limiter.Chunk;         // the limiter looks ahead
        // Output i belongs to clip sample i - late. Starting at twice the delay also leaves the
        // clip's own first chunk out of the comparison.
        for (int i = 2 * late; i < 0.1f * AudioClip.Rate; i++)
        {
            Assert.InRange(heard[2 * i] - clip.Samples[i - late], -1, 1);
            Assert.Equal(heard[2 * i], heard[(2 * i) + 1]);
        }

        // Mix rounds up to whole chunks, so the voice may be slightly further than 0.1 seconds.
        Assert.InRange(voice.Time, 0.099f, 0.102f);
    }

    /// <summary>
    /// The clip lasts half a second, so pitch 2 gives 0.5 / 2 = 0.25 seconds and pitch 0.5 gives
    /// one. The endless loop is cut off at two seconds, which is why the expected time goes through
    /// Min(seconds, 2).
    /// </summary>
    [Theory]
    [InlineData(1, false, 0.5f)]
    [InlineData(2, false, 0.25f)]
    [InlineData(0.5f, false, 1)]
    [InlineData(1, true, float.PositiveInfinity)]
    public void A_clip_lasts_as_long_as_pitch_and_loop_say(float pitch, bool loop, float seconds)
    {
        AudioClip clip = Sine(440, 0.5f, seconds: 0.5f);
        // A second mixer that is only skipped, never mixed: a voice must last as long there as one
        // whose samples are really fetched.
        var silent = new Mixer();
        Voice heard = Play(clip, pitch, loop);
        var skipped = new Voice(silent) { Pitch = pitch, Loop = loop };
        skipped.Play(clip);

        float lasts = 0;
        for (; heard.IsPlaying && lasts < 2; lasts += 0.01f)
        {
            Assert.True(skipped.IsPlaying, $"without a sound card the clip ends after {lasts} s");
            Mix(0.01f);
            silent.Skip(0.01);
        }

        Assert.InRange(lasts, MathF.Min(seconds, 2) - 0.02f, MathF.Min(seconds, 2) + 0.02f);
        Assert.Equal(loop, heard.IsPlaying);
    }

    [Fact]
    public void Nothing_that_happens_to_a_voice_clicks()
    {
        // The phases make the clips begin away from zero, this one at 0.5 * sin(1) = 0.42, so a
        // bare start would be a jump. One second holds 200 or 150 whole waves, so the seam of the
        // loop is no jump either.
        AudioClip clip = Sine(200, 0.5f, phase: 1);
        AudioClip other = Sine(150, 0.5f, phase: 2);
        var voice = new Voice(mixer) { Loop = true };
        Action[] events =
        [
            () => voice.Play(clip), voice.Pause, voice.Resume, () => voice.Time = 0.123f, () => voice.Play(other),
            () => voice.Volume = 0, () => voice.Volume = 1, () => voice.Pan = -1, voice.Stop, () => voice.Play(clip), voice.Stop,
        ];
        var heard = new List<short>();
        foreach (Action happens in events)
        {
            happens();
            heard.AddRange(Mix(0.0317f));
        }

        // The steepest step between two samples of the 200 hertz sine. The other clip is slower
        // and stays below it.
        const float slope = 0.5f * 2 * MathF.PI * 200 / AudioClip.Rate;
        // What a fade between nothing and the full 0.5 adds per sample if it is spread over one
        // chunk. The 0.001 in the check leaves room for rounding.
        const float slide = 0.5f / Limiter.Chunk;
        for (int i = 2; i < heard.Count; i++)
        {
            // Two apart is the previous sample on the same side, since left and right alternate.
            Assert.InRange(MathF.Abs(heard[i] - heard[i - 2]) / short.MaxValue, 0, slope + slide + 0.001f);
        }

        // The last event was a Stop and one block has been mixed since, so the fade is over and
        // exact silence is due.
        Assert.All(Mix(0.01f), sample => Assert.Equal(0, sample));
    }

    [Fact]
    public void A_stored_clip_is_heard_from_its_start_as_soon_as_it_is_unpacked()
    {
        AudioClip clip = Sine(441, 0.15f);
        Play(AudioClip.Read(clip.Write()));
        List<short> heard = [];
        // Unpacking goes on while this thread mixes. Each try replaces the last block, so only the
        // first one with sound in it is kept.
        Assert.True(SpinWait.SpinUntil(() => (heard = [.. Mix(0.01f)]).Exists(static sample => sample != 0), TimeSpan.FromMinutes(1)));
        // A second block follows, so that start + 100 lies within the list even if the sound began
        // in the last chunk of the first.
        heard.AddRange(Mix(0.01f));
        // It may have been ready in the middle of the first block.
        int start = heard.FindIndex(static sample => sample != 0) / 2 / Limiter.Chunk * Limiter.Chunk;
        Assert.Equal(clip.Samples[100], heard[2 * (start + 100)], 10d);
    }

    [Fact]
    public void A_paused_voice_goes_on_where_it_was_and_a_stopped_one_does_not()
    {
        // none
        Voice voice = Play(Sine(440, 0.5f));
        Mix(0.1f);
        voice.Pause();
        Mix(0.3f);
        Assert.False(voice.IsPlaying);
        Assert.InRange(voice.Time, 0.1f, 0.11f);

        voice.Resume();
        Mix(0.1f);
        Assert.InRange(voice.Time, 0.2f, 0.22f);

        // Stop, unlike Pause, forgets the place: Resume afterwards starts nothing and Time is back
        // at zero.
        voice.Stop();
        Mix(0.1f);
        voice.Resume();
        Assert.False(voice.IsPlaying);
        Assert.Equal(0, voice.Time);
    }

    [Theory]
    [InlineData(9)]
    [InlineData(10)]
    public void A_voice_that_has_just_ended_plays_its_next_sound(int chunks)
    {
        // The clip is about ten chunks long. After nine it is in its last chunk, after ten it has
        // just run out; a new Play must hold in both cases and not be ended by the old clip.
        Voice voice = Play(Sine(441, 0.9f, seconds: 10f * Limiter.Chunk / AudioClip.Rate));
        Mix(chunks * (float)Limiter.Chunk / AudioClip.Rate);

        voice.Play(Sine(441, 0.9f));

        Mix(0.1f);
        Assert.True(voice.IsPlaying);
        Assert.Contains(Mix(0.1f), sample => sample != 0);
    }

    [Fact]
    public void Forty_loud_voices_are_turned_down_and_not_clipped()
    {
        // Together they could reach 40 * 0.9 = 36 times what a sample can hold.
        for (int i = 0; i < 40; i++) Play(Sine(100 + (37 * i), 0.9f));

        short[] heard = Mix(0.5f);

        Assert.InRange(heard.Max(), 0.8f * short.MaxValue, short.MaxValue - 1);
        int flat = 0;
        // Clipping would show as neighbours on one side that stay equal near the limit. A few such
        // pairs are let through, because a smooth peak can also have two equal samples.
        for (int i = 2; i < heard.Length; i++) flat += heard[i] == heard[i - 2] && Math.Abs((int)heard[i]) > 30000 ? 1 : 0;
        Assert.InRange(flat, 0, 5);
    }

    [Fact]
    public void Mixing_allocates_nothing()
    {
        for (int i = 0; i < 40; i++) Play(Sine(100 + (37 * i), 0.9f), pitch: 1.1f, loop: i % 2 == 0);
        var block = new short[2 * 8 * Limiter.Chunk];
        // Mixed once before measuring, so that what is set up on first use does not count.
        mixer.Mix(block);

        Assert.Equal(0, Garbage.Of(() =>
        {
            for (int i = 0; i < 200; i++) mixer.Mix(block);
        }));
    }

    [Fact]
    public async Task One_thread_mixes_while_another_starts_and_stops_voices()
    {
        // At ten milliseconds the clips also end by themselves in the middle of the calls, which
        // adds a third way for a voice to change.
        AudioClip clip = Sine(440, 0.5f, seconds: 0.01f);
        Voice[] voices = [.. Enumerable.Range(0, 40).Select(_ => new Voice(mixer))];
        using var stop = new CancellationTokenSource();
        Task mixing = Task.Run(() =>
        {
            var block = new short[2 * 8 * Limiter.Chunk];
            while (!stop.IsCancellationRequested) mixer.Mix(block);
        });

        // The fixed seed repeats the same calls in each run; how they meet the other thread still
        // varies.
        var random = new Random(1);
        for (int i = 0; i < 50_000; i++)
        {
            Voice voice = voices[random.Next(voices.Length)];
            Action act = random.Next(4) switch { 0 => voice.Stop, 1 => voice.Pause, 2 => voice.Resume, _ => () => voice.Play(clip) };
            act();
        }

        foreach (Voice voice in voices) voice.Stop();
        await stop.CancelAsync();
        // Waiting here brings up an exception from the mixing thread, and from now on only this
        // thread calls Mix.
        await mixing;
        // Lets the fades of the stopped voices run out before silence is demanded.
        Mix(0.02f);
        Assert.All(Mix(0.01f), sample => Assert.Equal(0, sample));
    }

    Voice Play(AudioClip clip, float pitch = 1, bool loop = false)
    {
        var voice = new Voice(mixer) { Pitch = pitch, Loop = loop };
        voice.Play(clip);
        return voice;
    }

    short[] Mix(float seconds)
    {
        // Rounded up to whole chunks: a time of one and a half chunks gives two, with two samples
        // per moment for left and right.
        int chunks = (int)MathF.Ceiling(seconds * AudioClip.Rate / Limiter.Chunk);
        var block = new short[2 * Limiter.Chunk * chunks];
        mixer.Mix(block);
        return block;
    }

    static AudioClip Sine(float hertz, float volume, float seconds = 1, float phase = 0)
    {
        var samples = new short[(int)(seconds * AudioClip.Rate)];
        for (int i = 0; i < samples.Length; i++) samples[i] = (short)(volume * short.MaxValue * MathF.Sin(phase + (2 * MathF.PI * hertz * i / AudioClip.Rate)));
        return new AudioClip(samples, 1);
    }
}
