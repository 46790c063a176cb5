namespace Boot.Patch;

/// <summary>What the package's start tells the window.</summary>
public static class PatchEventDefine
{
    /// <param name="Reason">A sentence that names the file.</param>
    public sealed record InitializeFailed(string Reason)
    {
        public static void SendEventMessage(string reason) => PatchEvents.Send(new InitializeFailed(reason));
    }

    /// <param name="Tips">What is being done.</param>
    /// <param name="Progress">From 0 to 1.</param>
    public sealed record PatchStatesChange(string Tips, float Progress)
    {
        public static void SendEventMessage(string tips, float progress) => PatchEvents.Send(new PatchStatesChange(tips, progress));
    }
}

/// <summary>What the player asks for in the window.</summary>
public static class UserEventDefine
{
    public sealed record UserTryInitialize
    {
        public static void SendEventMessage() => PatchEvents.Send(new UserTryInitialize());
    }
}
