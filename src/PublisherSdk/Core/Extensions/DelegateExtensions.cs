using System.Reflection;

namespace Quelto.Plimsa.Core.Extensions;

public static class DelegateExtensions
{
    /// <summary>
    /// Calls every receiver, then waits for all those that answer with a task. When some fail, the others still run, and the task
    /// fails with all failures together.
    /// </summary>
    public static async Task InvokeAllAsync<TDelegate>(this TDelegate? handlers, params object?[] args) where TDelegate : Delegate
    {
        if (handlers == null) return;
        Task all = Task.WhenAll(handlers.GetInvocationList().Select(handler => Start(handler, args)).ToArray());
        try { await all.ConfigureAwait(false); }
        catch when (all.Exception != null) { throw all.Exception; }
    }

    static Task Start(Delegate handler, object?[] args)
    {
        try { return handler.DynamicInvoke(args) as Task ?? Task.CompletedTask; }
        catch (TargetInvocationException exception) { return Task.FromException(exception.InnerException!); }
    }
}
