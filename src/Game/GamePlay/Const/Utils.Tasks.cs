namespace GamePlay.Const;

/// <summary>Waits with an end.</summary>
public static partial class Utils
{
    /// <summary>Waits for a task, so many seconds at most; below 1 for ever. The task itself goes on.</summary>
    public static async Task TimeoutAfter(Task task, int timeoutSeconds)
    {
        if (timeoutSeconds >= 1 && await Task.WhenAny(task, MainThread.Delay(timeoutSeconds)) != task)
            throw new TimeoutException($"Not done within {timeoutSeconds} s.");
        await task;
    }
}
