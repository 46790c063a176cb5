using Engine;
using Quelto.Norvek.Internal;
using Quelto.Plimsa.Core;
using Quelto.Plimsa.Core.Platform;

namespace Quelto.Norvek;

/// <summary>
/// For all that one lost answer must not cost. Without an answer nobody knows whether the backend has done what it was asked for, so it is asked
/// again until it says so. The question has to bear that: whoever then hears that it was done before is the one for whom it was done.
/// </summary>
public static class AskAgain
{
    /// <summary>Gives the answer; a refusal is one, too, and is thrown. For the main thread, whose time the pauses take.</summary>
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
/// The clock of whatever is asked again: each pause is longer than the last. When the network comes back it is over at once, and the next ones are
/// short again.
/// </summary>
public sealed class Pauses
{
    const int Shortest = 1, Longest = 60;

    /// <summary>In seconds.</summary>
    public int Next { get; private set; } = Shortest;

    public async Task NextAsync(CancellationToken end = default)
    {
        Task pause = MainThread.Delay(Next);
        Next = Math.Min(2 * Next, Longest);
        QueltoPlimsaServices.TryGet(out IConnectivityService? connectivity);
        if (await ConnectivityAwaiter.PauseAsync(connectivity, pause, end)) Next = Shortest;
    }
}
