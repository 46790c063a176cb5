/*
 * Carries the player's answers from PatchWindow to PatchOperation. The window hangs these
 * SendEventMessage methods on its buttons, and PatchOperation.OnEvent chooses the next state by
 * the record's type alone, as the records hold no data. A new record has no effect until that
 * switch has a case for it.
 */
namespace Boot.Patch;

/// <summary>What the player asks for in the window.</summary>
public static class UserEventDefine
{
    public sealed record UserTryInitialize
    {
        public static void SendEventMessage() => PatchEvents.Send(new UserTryInitialize());
    }

    public sealed record UserBeginDownloadWebFiles
    {
        public static void SendEventMessage() => PatchEvents.Send(new UserBeginDownloadWebFiles());
    }

    /// <summary>
    /// This and the next two retries all lead back to the version request.
    /// </summary>
    public sealed record UserTryUpdatePackageVersion
    {
        public static void SendEventMessage() => PatchEvents.Send(new UserTryUpdatePackageVersion());
    }

    public sealed record UserTryUpdatePatchManifest
    {
        public static void SendEventMessage() => PatchEvents.Send(new UserTryUpdatePatchManifest());
    }

    public sealed record UserTryDownloadWebFiles
    {
        public static void SendEventMessage() => PatchEvents.Send(new UserTryDownloadWebFiles());
    }

    public sealed record UserPlayWithoutUpdate
    {
        public static void SendEventMessage() => PatchEvents.Send(new UserPlayWithoutUpdate());
    }
}
