namespace Engine.Audio;

static class ClipCodec
{
    public static byte[] Write(AudioClip clip) => throw new NotImplementedException();
    public static AudioClip Read(ReadOnlySpan<byte> data) => throw new NotImplementedException();
}
