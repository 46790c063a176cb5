using Grpc.Core;

namespace Quelto.Norvek.Storage;

/// <summary>What loading a record has given. There is no object when the local file can't even be opened; the message says why.</summary>
public sealed class LoadResult
{
    public LoadStatus Status { get; set; }
    public IStorageObject? Object { get; set; }
    public string? ErrorMessage { get; set; }
}

public sealed class FlushResult
{
    public FlushStatus Status { get; set; }
    public string? ErrorMessage { get; set; }
    public Exception? Exception { get; set; }

    /// <summary>The backend knows the player's session no more. Until he has signed in again, nothing reaches it.</summary>
    public bool IsSessionRefused => Exception is RpcException { StatusCode: StatusCode.Unauthenticated };

    /// <summary>The numbers that the backend holds, when it refused ours.</summary>
    public Dictionary<string, long>? SequenceMismatches { get; set; }

    /// <summary>The backend has laid content of its own over some record, as support does with a gift.</summary>
    public bool HasOverrides { get; set; }
}

/// <summary>The local file of an object could not be written.</summary>
public sealed class FailedToSaveLocalError(string message, StorageObjectDefinition definition, Exception innerException) : Exception(message, innerException)
{
    public StorageObjectDefinition Definition { get; } = definition;
}
