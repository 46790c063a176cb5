using Grpc.Core;

namespace Quelto.Norvek;

/// <summary>The headers of one call.</summary>
public interface INorvekMetadata
{
    /// <summary>The collection that the transport takes.</summary>
    object Object { get; }
    IEnumerable<KeyValuePair<string, string>> Entries { get; }
    void Add(string key, string value);
}

public sealed class GrpcNorvekMetadata : INorvekMetadata
{
    public Metadata Inner { get; } = [];
    public object Object => Inner;
    public IEnumerable<KeyValuePair<string, string>> Entries => Inner.Select(static entry => KeyValuePair.Create(entry.Key, entry.Value));
    public void Add(string key, string value) => Inner.Add(key, value);
}

public static class NorvekMetadataExtensions
{
    public static Metadata AsGrpcMetadata(this INorvekMetadata metadata)
    {
        if (metadata is GrpcNorvekMetadata own) return own.Inner;
        Metadata copy = [];
        foreach ((string key, string value) in metadata.Entries) copy.Add(key, value);
        return copy;
    }
}
