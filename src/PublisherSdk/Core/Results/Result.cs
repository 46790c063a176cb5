/*
 * Lets callers name the type arguments on the method, or infer them, and leaves the building to
 * the implicit conversions of the two result types. Try and TryAsync turn exceptions into
 * failures.
 */
namespace Quelto.Plimsa.Core.Results;

/// <summary>Makes results, also out of calls that may throw.</summary>
public static class Result
{
    public static Result<TCode> Success<TCode>() => Result<TCode>.Success();
    public static Result<TValue, TCode> Success<TValue, TCode>(TValue value) => value;
    public static Result<TCode> Failure<TCode>(Error<TCode> error) => error;
    public static Result<TValue, TCode> Failure<TValue, TCode>(Error<TCode> error) => error;

    /// <summary>
    /// Catches every exception, cancellation too, and keeps it in the error along with its message.
    /// </summary>
    public static Result<TValue, TCode> Try<TValue, TCode>(Func<TValue> call, TCode codeOfFailure)
    {
        try { return call(); }
        catch (Exception exception) { return new Error<TCode>(codeOfFailure, exception); }
    }

    public static async Task<Result<TValue, TCode>> TryAsync<TValue, TCode>(Func<Task<TValue>> call, TCode codeOfFailure)
    {
        // The await must stand inside the try; otherwise a task that fails later would escape the
        // catch.
        try { return await call(); }
        catch (Exception exception) { return new Error<TCode>(codeOfFailure, exception); }
    }
}
