/*
 * Checks when a sound source plays and how loud it is heard, in a game that HeadlessHost steps by
 * hand. Two tests let the host's running time carry the sound along. The third goes through
 * Listen, which sets Hearing.HasCard and pulls samples out of the shared Hearing.Mixer itself.
 * That flag is static, so Dispose puts it back before another test runs.
 */
using System.Numerics;
using Engine.Audio;

namespace Engine.Tests.Audio;

public sealed class AudioSourceTests : IDisposable
{
    readonly HeadlessHost host = new();
    /// <summary>
    /// One second in one channel with a peak of 4000, the number by which Listen divides.
    /// </summary>
    readonly AudioClip tone = new([.. Enumerable.Range(0, AudioClip.Rate).Select(i => (short)(4000 * Math.Sin(i * 0.1)))], 1);

    public void Dispose()
    {
        Hearing.HasCard = false;
        host.Dispose();
    }

    [Fact]
    public void Without_a_sound_card_sounds_end_in_game_time()
    {
        AudioSource source = Source();
        source.Play();
        host.Run(0.9);
        Assert.True(source.IsPlaying);
        // 0.9 and 0.2 make 1.1 seconds, just past the end of the one-second tone.
        host.Run(0.2);
        Assert.False(source.IsPlaying);
    }

    [Fact]
    public void A_source_falls_silent_with_its_object_and_stays_so()
    {
        AudioSource source = Source();
        source.Play();
        source.Owner.SetActive(false);
        source.Play();
        Assert.False(source.IsPlaying);
        source.Owner.SetActive(true);
        source.Resume();
        Assert.False(source.IsPlaying);
    }

    /// <summary>
    /// With a MinDistance of 1 and a MaxDistance of 11, a distance of 6 leaves (11 - 6) / (11 - 1)
    /// = 0.5.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 1, 1, 1)]             // at the ear
    [InlineData(0, 1, 1, 1, 1)]             // still within the shorter distance
    [InlineData(0, 6, 1, 0.5f, 0.5f)]       // half way between both
    [InlineData(0, 11, 1, 0, 0)]
    [InlineData(0, 30, 0, 1, 1)]            // heard everywhere
    [InlineData(-6, 0, 1, 0.5f, 0.2857f)]   // from the left
    public void Distance_and_side_are_heard(float x, float y, float blend, float left, float right)
    {
        // About 900 away from the source, this listener would hear nothing at full blend, so the
        // rows only hold if the later one counts.
        var far = new SceneObject("a listener that was there before");
        far.Position = new Vector2(1000, 0);
        far.Add<AudioListener>();
        var ear = new SceneObject("ear");
        ear.Position = new Vector2(100, 50);
        ear.Add<AudioListener>();
        AudioSource source = Source();
        source.Owner.Position = ear.Position + new Vector2(x, y);
        (source.SpatialBlend, source.MinDistance, source.MaxDistance) = (blend, 1, 11);

        source.Play();

        (float heardLeft, float heardRight) = Listen();
        Assert.Equal(left, heardLeft, 0.01f);
        Assert.Equal(right, heardRight, 0.01f);

        source.Mute = true;
        host.Frame();
        Assert.Equal((0, 0), Listen());
    }

    AudioSource Source()
    {
        AudioSource source = new SceneObject("source").Add<AudioSource>();
        source.Clip = tone;
        return source;
    }

    /// <summary>How loud both sides are, against the clip itself.</summary>
    (float Left, float Right) Listen()
    {
        Hearing.HasCard = true;
        var block = new short[2 * Limiter.Chunk * 40];
        Hearing.Mixer.Mix(block);
        float left = 0, right = 0;
        // Left and right samples alternate. The first half of the block is passed over, because
        // the limiter's delay falls into it.
        for (int i = block.Length / 2; i < block.Length; i += 2) (left, right) = (MathF.Max(left, block[i]), MathF.Max(right, block[i + 1]));
        return (left / 4000, right / 4000);
    }
}
