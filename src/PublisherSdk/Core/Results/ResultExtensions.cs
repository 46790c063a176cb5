/*
 * Chains steps on a finished result: each method looks at IsSuccess, calls at most one delegate
 * and hands the other case through. Exceptions from the delegates aren't caught here; Result.Try
 * does that.
 */
namespace Quelto.Plimsa.Core.Results;

/// <summary>Goes on with a result only when it is a success, or only when it is a failure.</summary>
public static class ResultExtensions
{
    /// <summary>
    /// Both branches become the new result type by its implicit conversions, so a failure keeps its
    /// error unchanged while the value type changes.
    /// </summary>
    public static Result<TNext, TCode> Map<TValue, TNext, TCode>(this Result<TValue, TCode> result, Func<TValue, TNext> map) =>
        result.IsSuccess ? map(result.Value) : result.Error;

    /// <summary>
    /// For steps that can fail themselves: next already returns a result, which Map would wrap in a
    /// second one.
    /// </summary>
    public static Result<TNext, TCode> Bind<TValue, TNext, TCode>(this Result<TValue, TCode> result, Func<TValue, Result<TNext, TCode>> next) =>
        result.IsSuccess ? next(result.Value) : result.Error;

    /// <summary>A failure with this error when the value isn't as it should be.</summary>
    public static Result<TValue, TCode> Ensure<TValue, TCode>(this Result<TValue, TCode> result, Func<TValue, bool> isGood, Error<TCode> error) =>
        result.IsFailure || isGood(result.Value) ? result : error;

    /// <summary>
    /// Translates the error to another service's codes; a value passes untouched.
    /// </summary>
    public static Result<TValue, TNext> MapError<TValue, TCode, TNext>(this Result<TValue, TCode> result, Func<Error<TCode>, Error<TNext>> map) =>
        result.IsSuccess ? result.Value : map(result.Error);

    public static TAnswer Match<TValue, TCode, TAnswer>(
        this Result<TValue, TCode> result, Func<TValue, TAnswer> onSuccess, Func<Error<TCode>, TAnswer> onFailure) =>
        result.IsSuccess ? onSuccess(result.Value) : onFailure(result.Error);

    /// <summary>
    /// For side effects: the same result comes back, so the chain can go on.
    /// </summary>
    public static Result<TValue, TCode> OnSuccess<TValue, TCode>(this Result<TValue, TCode> result, Action<TValue> call)
    {
        if (result.IsSuccess) call(result.Value);
        return result;
    }

    public static Result<TValue, TCode> OnFailure<TValue, TCode>(this Result<TValue, TCode> result, Action<Error<TCode>> call)
    {
        if (result.IsFailure) call(result.Error);
        return result;
    }

    /// <summary>
    /// A success whose value is null gives null, not the replacement.
    /// </summary>
    public static TValue GetValueOrDefault<TValue, TCode>(this Result<TValue, TCode> result, TValue missing) => result.IsSuccess ? result.Value : missing;
}
