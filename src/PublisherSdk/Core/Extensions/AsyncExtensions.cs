using Quelto.Plimsa.Core.Diagnostics;

namespace Quelto.Plimsa.Core.Extensions;

public static class AsyncExtensions
{
    /// <summary>Lets a task run on its own. Its failure is logged.</summary>
    public static async void Forget(this Task task)
    {
        try { await task.ConfigureAwait(false); }
        catch (Exception exception) { CoreLogger.Core.Exception(exception); }
    }
}
