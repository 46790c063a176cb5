using Grpc.Core;

namespace LocalServer.Calls;

/// <summary>Lets calls go wrong as they do on a bad line. Methods are named without their service.</summary>
public sealed class Faults
{
    readonly Dictionary<string, (int Left, StatusCode Status)> failures = [];
    readonly HashSet<string> lostAnswers = [];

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

    /// <summary>The line is good again.</summary>
    public void Clear()
    {
        lock (failures)
        {
            failures.Clear();
            lostAnswers.Clear();
        }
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
