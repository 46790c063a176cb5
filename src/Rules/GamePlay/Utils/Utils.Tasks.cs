namespace GamePlay;

/// <summary>Waits with an end.</summary>
public static partial class Utils
{
    /// <summary>Waits for a task, so many seconds at most; below 1 for ever. The task itself goes on.</summary>
    public static async Task TimeoutAfter(Task task, int timeoutSeconds)
    {
        for (double end = Time.Elapsed + timeoutSeconds; timeoutSeconds >= 1 && !task.IsCompleted; await MainThread.NextFrame())
            if (Time.Elapsed >= end) throw new TimeoutException($"Not done within {timeoutSeconds} s.");
        await task;
    }
}
