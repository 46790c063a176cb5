using Grpc.Core;

namespace LocalServer.Calls;

/// <summary>Lets calls go wrong as they do on a bad line. Methods are named without their service.</summary>
public sealed class Faults
{
    readonly Dictionary<string, (int Left, StatusCode Status)> failures = [];
    readonly HashSet<string> lostAnswers = [];
    readonly Dictionary<string, TimeSpan> silences = [];
    CancellationTokenSource lineIsBad = new();

    /// <summary>The next calls never reach the server.</summary>
    public void Fail(string method, int times = 1, StatusCode status = StatusCode.Unavailable)
    {
        lock (failures) failures[method] = (times, status);
    }

    /// <summary>The next call is carried out, but nobody hears of it.</summary>
    public void LoseAnswer(string method)
    {
        lock (failures) lostAnswers.Add(method);
    }

    /// <summary>The next call never reaches the server, and the caller hears so only after that time.</summary>
    public void Silence(string method, TimeSpan time)
    {
        lock (failures) silences[method] = time;
    }

    /// <summary>The line is good again.</summary>
    public void Clear()
    {
        lock (failures)
        {
            failures.Clear();
            lostAnswers.Clear();
            silences.Clear();
            lineIsBad.Cancel();
            lineIsBad = new();
        }
    }

    internal async Task BeSilentAsync(string method, CancellationToken hangUp)
    {
        TimeSpan time;
        CancellationToken end;
        lock (failures)
        {
            if (!silences.Remove(NameOf(method), out time)) return;
            end = lineIsBad.Token;
        }
        using CancellationTokenSource over = CancellationTokenSource.CreateLinkedTokenSource(hangUp, end);
        await Task.Delay(time, over.Token).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
        throw new Refusal(StatusCode.Unavailable, "a fault was asked for");
    }

    internal void BeforeCall(string method)
    {
        StatusCode status;
        lock (failures)
        {
            string name = NameOf(method);
            (int left, status) = failures.GetValueOrDefault(name);
            if (left == 0) return;
            failures[name] = (left - 1, status);
        }
        throw new Refusal(status, "a fault was asked for");
    }

    internal void AfterCall(string method)
    {
        lock (failures)
            if (!lostAnswers.Remove(NameOf(method))) return;
        throw new Refusal(StatusCode.Unavailable, "a fault was asked for");
    }

    static string NameOf(string method) => method[(method.LastIndexOf('/') + 1)..];
}
