using Engine;
using Quelto.Norvek.Internal;
using Quelto.Plimsa.Core;
using Quelto.Plimsa.Core.Platform;

namespace Quelto.Norvek;

/// <summary>
/// Repeats a call to the backend until it is answered. When an answer was lost, nobody knows whether the backend has done what it was asked for. So this
/// is only for calls that may arrive twice: whoever hears "already done" the second time has to take that for success.
/// </summary>
public static class AskAgain
{
    /// <summary>Gives the backend's answer, or throws its refusal. To be called on the main thread.</summary>
    /// <param name="what">What is asked for, for the log.</param>
    /// <param name="ask">Makes the call.</param>
    /// <param name="end">Ends the call and the pauses.</param>
    public static async Task<T> UntilAnsweredAsync<T>(string what, Func<CancellationToken, Task<T>> ask, CancellationToken end = default)
    {
        for (Pauses pauses = new(); ; await pauses.NextAsync(end))
        {
            try { return await ask(end); }
            catch (Exception failure) when (!end.IsCancellationRequested && AuthNetworkFailureClassifier.IsLikelyTransientNetworkFailure(failure))
            {
                NorvekLogger.Server.Warn($"{what}: no answer, asking again in {pauses.Next}s. {AuthNetworkFailureClassifier.Summarize(failure)}");
            }
        }
    }
}

/// <summary>
/// The pauses between the tries of a call that fails: each is twice as long as the last, up to a minute. When the network comes back the pause is over
/// at once, and the next ones are short again.
/// </summary>
public sealed class Pauses
{
    const int Shortest = 1, Longest = 60;

    /// <summary>The seconds that the next pause takes.</summary>
    public int Next { get; private set; } = Shortest;

    public async Task NextAsync(CancellationToken end = default)
    {
        Task pause = MainThread.Delay(Next);
        Next = Math.Min(2 * Next, Longest);
        QueltoPlimsaServices.TryGet(out IConnectivityService? connectivity);
        if (await ConnectivityAwaiter.PauseAsync(connectivity, pause, end)) Next = Shortest;
    }
}
