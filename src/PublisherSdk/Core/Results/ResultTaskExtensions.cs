/*
 * Awaits the earlier result first and only then decides whether to start the next step, so the
 * steps of a chain run one after another. A failure skips the steps meant for a success and
 * travels on to the end. A task that throws instead of giving a failure isn't caught here, and its
 * exception reaches whoever awaits the chain.
 */
namespace Quelto.Plimsa.Core.Results;

/// <summary>Does what <see cref="ResultExtensions"/> does for results that are still to come, and for steps that take their time.</summary>
public static class ResultTaskExtensions
{
    public static async Task<Result<TNext, TCode>> MapAsync<TValue, TNext, TCode>(this Task<Result<TValue, TCode>> result, Func<TValue, Task<TNext>> map)
    {
        Result<TValue, TCode> known = await result;
        // The map's task is awaited here, so its plain value can be converted to a result.
        return known.IsSuccess ? await map(known.Value) : known.Error;
    }

    public static async Task<Result<TNext, TCode>> BindAsync<TValue, TNext, TCode>(
        this Task<Result<TValue, TCode>> result, Func<TValue, Task<Result<TNext, TCode>>> next)
    {
        Result<TValue, TCode> known = await result;
        // The step's own result is returned as it is, failure or not.
        return known.IsSuccess ? await next(known.Value) : known.Error;
    }

    public static async Task<Result<TValue, TCode>> EnsureAsync<TValue, TCode>(
        this Task<Result<TValue, TCode>> result, Func<TValue, Task<bool>> isGood, Error<TCode> error)
    {
        Result<TValue, TCode> known = await result;
        // The || binds tighter than the ?:, so this reads as (failed or good) ? known : error. An
        // earlier failure keeps its own error, and isGood isn't called for it.
        return known.IsFailure || await isGood(known.Value) ? known : error;
    }

    public static async Task<TAnswer> MatchAsync<TValue, TCode, TAnswer>(
        this Task<Result<TValue, TCode>> result, Func<TValue, Task<TAnswer>> onSuccess, Func<Error<TCode>, Task<TAnswer>> onFailure)
    {
        Result<TValue, TCode> known = await result;
        // The brackets choose the task first; just one of the two handlers is started, and then
        // awaited.
        return await (known.IsSuccess ? onSuccess(known.Value) : onFailure(known.Error));
    }

    public static async Task<Result<TValue, TCode>> OnSuccessAsync<TValue, TCode>(this Task<Result<TValue, TCode>> result, Func<TValue, Task> call)
    {
        Result<TValue, TCode> known = await result;
        // The result is handed on only after the call has finished, so later steps can count on
        // its effects.
        if (known.IsSuccess) await call(known.Value);
        return known;
    }

    public static async Task<Result<TValue, TCode>> OnFailureAsync<TValue, TCode>(this Task<Result<TValue, TCode>> result, Func<Error<TCode>, Task> call)
    {
        Result<TValue, TCode> known = await result;
        if (known.IsFailure) await call(known.Error);
        return known;
    }

    public static async Task<TValue> GetValueOrDefaultAsync<TValue, TCode>(this Task<Result<TValue, TCode>> result, TValue missing) =>
        (await result).GetValueOrDefault(missing);
}
