namespace Engine.Tests;

/// <summary>Measures what code leaves to the garbage collector.</summary>
static class Garbage
{
    const int Tries = 3;

    /// <summary>
    /// The bytes that something warm takes each time. The runtime makes things of its own now and then,
    /// when it compiles a method anew, so that one try without any proves it.
    /// </summary>
    public static long Of(Action action)
    {
        long least = long.MaxValue;
        for (int i = 0; i < Tries && least > 0; i++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            action();
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        return least;
    }
}
