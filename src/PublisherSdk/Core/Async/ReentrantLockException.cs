namespace Quelto.Plimsa.Core.Async;

/// <summary>An operation called its own executor and would have waited for itself for ever.</summary>
public sealed class ReentrantLockException(string serviceName)
    : Exception($"Reentrant call detected on '{serviceName}'. Nested Execute calls within a lock operation are not supported.");
