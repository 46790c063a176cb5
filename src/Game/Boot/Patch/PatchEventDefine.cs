namespace Boot.Patch;

/// <summary>What the package's start tells the window.</summary>
public static class PatchEventDefine
{
    /// <param name="Reason">The file that is missing or damaged.</param>
    public sealed record InitializeFailed(string Reason)
    {
        public static void SendEventMessage(string reason) => PatchEvents.Send(new InitializeFailed(reason));
    }

    /// <param name="Tips">The key of a text: what is being done.</param>
    /// <param name="Progress">From 0 to 1.</param>
    public sealed record PatchStatesChange(string Tips, float Progress)
    {
        public static void SendEventMessage(string tips, float progress) => PatchEvents.Send(new PatchStatesChange(tips, progress));
    }

    public sealed record FoundUpdateFiles(int TotalCount, long TotalSizeBytes)
    {
        public static void SendEventMessage(int totalCount, long totalSizeBytes) => PatchEvents.Send(new FoundUpdateFiles(totalCount, totalSizeBytes));
    }

    public sealed record DownloadProgressUpdate(int TotalDownloadCount, int CurrentDownloadCount, long TotalDownloadSizeBytes, long CurrentDownloadSizeBytes)
    {
        public static void SendEventMessage(int totalCount, int currentCount, long totalBytes, long currentBytes) =>
            PatchEvents.Send(new DownloadProgressUpdate(totalCount, currentCount, totalBytes, currentBytes));
    }

    /// <summary>The server may still answer, but the player needn't wait for it.</summary>
    public sealed record ServerIsSlow
    {
        public static void SendEventMessage() => PatchEvents.Send(new ServerIsSlow());
    }

    public sealed record PackageVersionUpdateFailed
    {
        public static void SendEventMessage() => PatchEvents.Send(new PackageVersionUpdateFailed());
    }

    public sealed record PatchManifestUpdateFailed
    {
        public static void SendEventMessage() => PatchEvents.Send(new PatchManifestUpdateFailed());
    }

    /// <summary>The files are whole, but the game doesn't come up with them, or didn't the last time.</summary>
    public sealed record UpdateDoesNotStart
    {
        public static void SendEventMessage() => PatchEvents.Send(new UpdateDoesNotStart());
    }

    public sealed record WebFileDownloadFailed(string FileName, string Error)
    {
        public static void SendEventMessage(string fileName, string error) => PatchEvents.Send(new WebFileDownloadFailed(fileName, error));
    }
}
