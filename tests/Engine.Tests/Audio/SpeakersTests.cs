using Engine.Audio;
using Engine.Desktop.Audio;

namespace Engine.Tests.Audio;

public sealed class SpeakersTests : IDisposable
{
    readonly HeadlessHost host = new();
    readonly List<string> log = [];

    public SpeakersTests() => Log.Written += (_, text) => log.Add(text);

    public void Dispose() => host.Dispose();

    [Fact]
    public void A_card_plays_in_real_time()
    {
        AudioSource source = new SceneObject("source").Add<AudioSource>();
        source.Clip = new AudioClip(new short[AudioClip.Rate], 1);
        using var speakers = new Speakers("dummy");
        source.Play();

        for (int i = 0; i < 500 && source.Time < 0.1f; i++) Thread.Sleep(10);

        Assert.InRange(source.Time, 0.1f, 0.9f);
        Assert.False(speakers.Check(2));
        Assert.Empty(log);
    }

    [Fact]
    public void Without_a_card_there_is_one_line_in_the_log()
    {
        using var speakers = new Speakers("no such driver");
        for (int i = 0; i < 5; i++) speakers.Check(2);
        Assert.False(Hearing.HasCard);
        Assert.StartsWith("No sound: ", Assert.Single(log));
    }
}
