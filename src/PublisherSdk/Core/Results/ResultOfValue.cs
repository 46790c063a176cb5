/*
 * Carries either a value or an error, with IsSuccess as the one sign of which holds. The implicit
 * conversions let a method simply return a value or an Error.
 */
namespace Quelto.Plimsa.Core.Results;

/// <summary>A value, or an error.</summary>
public readonly record struct Result<TValue, TCode>
{
    Result(bool isSuccess, TValue value, Error<TCode> error) => (IsSuccess, Value, Error) = (isSuccess, value, error);

    /// <summary>
    /// Ask this and not whether Value is null: a success may hold null, and a default instance is a
    /// failure.
    /// </summary>
    public bool IsSuccess { get; }
    public bool IsFailure => !IsSuccess;

    /// <summary>The type's default after a failure.</summary>
    public TValue Value { get; }

    /// <summary>Means something only after a failure.</summary>
    public Error<TCode> Error { get; }

    public static Result<TValue, TCode> Success(TValue value) => new(true, value, default);
    public static Result<TValue, TCode> Failure(Error<TCode> error) => new(false, default!, error);

    public static implicit operator Result<TValue, TCode>(TValue value) => Success(value);
    public static implicit operator Result<TValue, TCode>(Error<TCode> error) => Failure(error);

    /// <summary>
    /// After false the value is the type's default.
    /// </summary>
    public bool TryGetValue(out TValue value)
    {
        value = Value;
        return IsSuccess;
    }

    /// <summary>
    /// Writes a null value out, so Success(null) can be told from an empty text.
    /// </summary>
    public override string ToString() => IsSuccess ? $"Success({(Value is null ? "null" : Value)})" : $"Failure({Error})";
}
