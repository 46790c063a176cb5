namespace Quelto.Plimsa.Core.Results;

/// <summary>Why something failed: a code of the service that was called, words for the log, and perhaps what was thrown.</summary>
public readonly record struct Error<TCode>(TCode Code, string? Message, Exception? Exception = null)
{
    public Error(TCode code, Exception? exception) : this(code, exception?.Message, exception) { }

    public string Message { get => field ?? ""; init; } = Message;
    public bool HasException => Exception != null;

    public override string ToString() => $"{Code}: \"{Message}\"{(HasException ? $" ({Exception!.GetType().Name})" : "")}";
}
