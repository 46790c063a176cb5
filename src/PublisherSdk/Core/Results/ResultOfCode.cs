/*
 * Carries the outcome of a call that has no value to return; as a record struct it compares by
 * flag and error.
 */
namespace Quelto.Plimsa.Core.Results;

/// <summary>Success, or an error.</summary>
public readonly record struct Result<TCode>
{
    Result(bool isSuccess, Error<TCode> error) => (IsSuccess, Error) = (isSuccess, error);

    /// <summary>
    /// False in a default instance, which therefore counts as a failure with a default error.
    /// </summary>
    public bool IsSuccess { get; }
    public bool IsFailure => !IsSuccess;

    /// <summary>Means something only after a failure.</summary>
    public Error<TCode> Error { get; }

    public static Result<TCode> Success() => new(true, default);
    public static Result<TCode> Failure(Error<TCode> error) => new(false, error);

    public static implicit operator Result<TCode>(Error<TCode> error) => Failure(error);

    public override string ToString() => IsSuccess ? "Success" : $"Failure({Error})";
}
