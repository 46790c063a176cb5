/*
 * Checks an executor that lets readers run together and writers alone, through the order in which
 * operations start and end. The tests hold operations open with task completion sources, queue
 * others behind them and then release them step by step. Each test gets its own executor, whose
 * name "Vault" returns in the error messages, and further tests cover giving up, nested calls and
 * shutdown.
 */
using Quelto.Plimsa.Core.Async;

namespace Backend.Tests.Sdk;

public sealed class ExecutorTests : IDisposable
{
    /// <summary>
    /// Bounds each wait, so that a lock that is not released fails the test instead of hanging it.
    /// </summary>
    static readonly TimeSpan Soon = TimeSpan.FromSeconds(30);

    readonly ReaderWriterLockExecutor executor = new("Vault", true);
    readonly List<string> order = [];

    public void Dispose() => executor.Dispose();

    [Fact]
    public async Task A_writer_waits_for_the_readers_before_him_and_later_readers_wait_for_him()
    {
        TaskCompletionSource reading = new(), writing = new();
        // Both readers wait for the same signal and hold the lock together until it comes.
        Task first = executor.ExecuteReadAsync(_ => reading.Task), second = executor.ExecuteReadAsync(_ => reading.Task);
        Task writer = executor.ExecuteWriteAsync(async _ =>
        {
            order.Add("write");
            await writing.Task;
        });
        // Only readers are running at this point, yet this one has to queue behind the waiting
        // writer; otherwise a stream of readers could hold him off without end.
        Task later = executor.ExecuteReadAsync(_ =>
        {
            order.Add("read");
            return Task.CompletedTask;
        });
        // Neither the writer nor the later reader may have started while the first two read.
        Assert.Empty(order);
        reading.SetResult();
        await Task.WhenAll(first, second).WaitAsync(Soon);
        writing.SetResult();
        await Task.WhenAll(writer, later).WaitAsync(Soon);
        Assert.Equal(["write", "read"], order);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task Who_gives_up_waiting_leaves_no_trace(bool isWriter)
    {
        TaskCompletionSource writing = new();
        using CancellationTokenSource patience = new();
        // This writer holds the lock, so the next call has to queue, whichever kind it is.
        Task writer = executor.ExecuteWriteAsync(_ => writing.Task);
        Task waiter = isWriter
            ? executor.ExecuteWriteAsync(_ => Task.CompletedTask, cancellationToken: patience.Token)
            : executor.ExecuteReadAsync(_ => Task.CompletedTask, cancellationToken: patience.Token);
        patience.Cancel();
        // The waiter has to fail while the lock is still held, not when its turn would have come.
        await Assert.ThrowsAnyAsync<OperationCanceledException>(() => waiter.WaitAsync(Soon));
        writing.SetResult();
        await writer.WaitAsync(Soon);
        // One read and one write afterwards show that the lock was not handed to the waiter that
        // left; either would run into the time limit.
        Assert.Equal(3, await executor.ExecuteReadAsync(_ => Task.FromResult(3)).WaitAsync(Soon));
        await executor.ExecuteWriteAsync(_ => Task.CompletedTask).WaitAsync(Soon);
    }

    [Fact]
    public async Task An_operation_may_not_call_its_own_executor_but_what_outlives_it_may()
    {
        TaskCompletionSource over = new();
        Task? outliving = null;
        string scope = "";
        ReentrantLockException nested = await Assert.ThrowsAsync<ReentrantLockException>(() => executor.ExecuteWriteAsync(
            async token =>
            {
                // Task.Run passes on the context of the operation, so this task looks as if it
                // came from inside. It waits until the operation is over, and then its call must
                // be accepted. CancellationToken.None keeps the end of the operation from
                // cancelling it.
                outliving = Task.Run(async () =>
                {
                    await over.Task;
                    await executor.ExecuteReadAsync(_ => Task.CompletedTask);
                }, CancellationToken.None);
                await executor.ExecuteReadAsync(_ => Task.CompletedTask);
            },
            () => new Scope(() => scope = "closed"), true).WaitAsync(Soon));
        Assert.Equal("Reentrant call detected on 'Vault'. Nested Execute calls within a lock operation are not supported.", nested.Message);
        // The scope is closed although the operation failed.
        Assert.Equal("closed", scope);
        over.SetResult();
        await outliving!.WaitAsync(Soon);
    }

    [Fact]
    public async Task A_shutdown_asks_all_to_end_and_lets_nobody_in()
    {
        Task running = executor.ExecuteReadAsync(token => Task.Delay(Timeout.Infinite, token));
        // The second call comes while the first may still be going on, and both must complete. The
        // running read ends through its token alone.
        Task shutdown = executor.ShutdownAsync(), joined = executor.ShutdownAsync();
        await Assert.ThrowsAnyAsync<OperationCanceledException>(() => running.WaitAsync(Soon));
        await Task.WhenAll(shutdown, joined).WaitAsync(Soon);
        Assert.Equal("Vault is shutting down. All further tasks are rejected.",
            (await Assert.ThrowsAsync<InvalidOperationException>(() => executor.ExecuteWriteAsync(_ => Task.CompletedTask))).Message);
    }

    [Fact]
    public async Task A_shutdown_tells_how_many_did_not_end_in_time()
    {
        // The operation ignores its token, so 10 milliseconds pass and it is reported as the one
        // still pending.
        TaskCompletionSource deaf = new();
        Task running = executor.ExecuteWriteAsync(_ => deaf.Task);
        Assert.Equal("Vault shutdown timed out. Pending operations: 1",
            (await Assert.ThrowsAsync<TimeoutException>(() => executor.ShutdownAsync(TimeSpan.FromMilliseconds(10)))).Message);
        // The timeout does not break the operation: once released, it still ends normally.
        deaf.SetResult();
        await running.WaitAsync(Soon);
    }

    sealed class Scope(Action onEnd) : IDisposable
    {
        public void Dispose() => onEnd();
    }
}
