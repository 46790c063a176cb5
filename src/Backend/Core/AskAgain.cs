using Engine;
using Quelto.Norvek.Internal;

namespace Quelto.Norvek;

/// <summary>
/// For all that one lost answer must not cost. Without an answer nobody knows whether the backend has done what it was asked for, so it is asked again until it says
/// so. The question has to bear that: whoever then hears that it was done before is the one for whom it was done.
/// </summary>
public static class AskAgain
{
    const int ShortestPause = 1, LongestPause = 60;

    /// <summary>Gives the answer; a refusal is one, too, and is thrown. For the main thread, whose time the pauses take.</summary>
    public static async Task<T> UntilAnsweredAsync<T>(string what, Func<CancellationToken, Task<T>> ask, CancellationToken end = default)
    {
        for (int pause = ShortestPause; ; pause = Math.Min(2 * pause, LongestPause))
        {
            try { return await ask(end); }
            catch (Exception failure) when (!end.IsCancellationRequested && AuthNetworkFailureClassifier.IsLikelyTransientNetworkFailure(failure))
            {
                NorvekLogger.Server.Warn($"{what}: no answer, asking again in {pause}s. {AuthNetworkFailureClassifier.Summarize(failure)}");
            }
            await MainThread.Delay(pause).WaitAsync(end);
        }
    }
}
