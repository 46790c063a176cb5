/*
 * Runs the real Speakers class against a driver called "dummy" and against one that does not
 * exist, to see that playing follows the real clock in the first case and that a failure stays
 * quiet in the second.
 */
using System.Diagnostics;
using Engine.Audio;
using Engine.Desktop.Audio;

namespace Engine.Tests.Audio;

public sealed class SpeakersTests : IDisposable
{
    readonly HeadlessHost host = new();

    public void Dispose() => host.Dispose();

    [Fact]
    public void A_card_plays_in_real_time()
    {
        AudioSource source = new SceneObject("source").Add<AudioSource>();
        // A hundred seconds of silence, longer than the minute for which the test waits, so the
        // source cannot run out meanwhile.
        source.Clip = new AudioClip(new short[100 * AudioClip.Rate], 1);
        using var speakers = new Speakers("dummy");
        // Taken before Play, so the measured time is never shorter than the time played.
        long start = Stopwatch.GetTimestamp();
        source.Play();

        Assert.True(SpinWait.SpinUntil(() => source.Time > 0.1f, TimeSpan.FromMinutes(1)));

        // A card is a little ahead of what is heard.
        Assert.InRange(source.Time, 0.1f, Stopwatch.GetElapsedTime(start).TotalSeconds + 0.5f);
        Assert.False(speakers.Check(2));
        Assert.Empty(host.Lines);
    }

    [Fact]
    public void Without_a_card_there_is_one_line_in_the_log()
    {
        using var speakers = new Speakers("no such driver");
        // Repeated checks must not repeat the message, which Assert.Single would notice.
        for (int i = 0; i < 5; i++) speakers.Check(2);
        Assert.False(Hearing.HasCard);
        Assert.StartsWith("No sound: ", Assert.Single(host.Lines).Text);
    }
}
