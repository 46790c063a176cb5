namespace Quelto.Identity;

/// <summary>Knows the thread on which the device may be asked for its names.</summary>
static class AppMainThread
{
    static int _mainThreadId;

    public static bool IsCurrent => _mainThreadId == 0 || _mainThreadId == Environment.CurrentManagedThreadId;

    public static void Capture() => _mainThreadId = Environment.CurrentManagedThreadId;
}
