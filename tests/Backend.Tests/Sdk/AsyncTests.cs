/*
 * Checks three helpers for asynchronous work: waits between retries, work shared by several
 * callers, and a call to all receivers of an asynchronous delegate. The tests share no state.
 * Cancelled tokens and tasks that end at once take the place of real waiting, so nothing here
 * depends on the speed of the machine.
 */
using Quelto.Plimsa.Core.Async;
using Quelto.Plimsa.Core.Extensions;
using Quelto.Plimsa.Core.Utils;

namespace Backend.Tests.Sdk;

public sealed class AsyncTests
{
    /// <summary>
    /// The first number of each array is the shortest wait allowed, and the others are the longest
    /// for each try in turn. With a base of 2000 the ceilings double from 2000 to 16000, and the
    /// next, 32000, is held at 30000. A maximum of 0 still allows waits of 1 to 2, and no retries
    /// leave no ceilings at all.
    /// </summary>
    [Theory]
    [InlineData(5, 2000, 30000, new[] { 1000, 2000, 4000, 8000, 16000, 30000 })]
    [InlineData(2, 250, 2000, new[] { 125, 250, 500 })]
    [InlineData(1, 1, 0, new[] { 1, 2 })]
    [InlineData(0, 250, 2000, new[] { 0 })]
    public void Waits_between_tries_grow_within_their_limits(int retries, int baseMs, int maxMs, int[] leastAndCeilings)
    {
        for (int round = 0; round < 50; round++)
        {
            BackOff backOff = new(retries, baseMs, maxMs);
            using CancellationTokenSource over = new();
            // The token is cancelled beforehand, so each delay ends at once, yet still uses up a
            // try.
            over.Cancel();
            foreach (int ceiling in leastAndCeilings[1..])
            {
                Assert.True(backOff.TryDelay(out Task? delay, out int delayMs, over.Token));
                Assert.InRange(delayMs, leastAndCeilings[0], ceiling);
                Assert.True(delay!.IsCanceled);
            }
            Assert.True(backOff.IsExhausted);
            Assert.False(backOff.TryDelay(out Task? none, out int noMs, over.Token));
            Assert.Equal((null, -1), (none, noMs));
        }
        Assert.Contains("maxRetries must be >= 0.", Assert.Throws<ArgumentOutOfRangeException>(() => new BackOff(-1, 1, 1)).Message);
    }

    [Theory]
    [InlineData(CancellationPolicy.CancelWhenAny, 1, true)]
    [InlineData(CancellationPolicy.CancelWhenAll, 1, false)]
    [InlineData(CancellationPolicy.CancelWhenAll, 2, true)]
    public void Shared_work_ends_when_its_callers_agree(CancellationPolicy policy, int leaving, bool expected)
    {
        using CancellationConsentRequest<int> request = new(async token =>
        {
            // The work cannot end by itself, so its token decides.
            await Task.Delay(Timeout.Infinite, token);
            return 0;
        }, policy);
        CancellationTokenSource[] callers = [new(), new()];
        Assert.All(callers, caller => Assert.True(request.TryRegisterCaller(caller.Token)));
        foreach (CancellationTokenSource caller in callers[..leaving]) caller.Cancel();
        // Registering one more caller serves as the probe: work that was cancelled turns it away.
        // Nothing is awaited after Cancel, so a leaving caller must count by the time Cancel
        // returns.
        Assert.Equal(!expected, request.TryRegisterCaller(CancellationToken.None));
    }

    [Fact]
    public async Task All_receivers_are_called_and_all_failures_come_back()
    {
        List<string> called = [];
        Func<string, Task>? handlers = null;
        // This one throws before it returns a task, the next one fails inside its task, and the
        // last one succeeds. A plain invocation would stop at the first.
        handlers += name =>
        {
            called.Add(name);
            throw new InvalidDataException();
        };
        handlers += async name =>
        {
            await Task.Yield();
            throw new InvalidCastException();
        };
        handlers += name =>
        {
            called.Add(name);
            return Task.CompletedTask;
        };
        AggregateException failure = await Assert.ThrowsAsync<AggregateException>(() => handlers.InvokeAllAsync("u1"));
        Assert.Equal([typeof(InvalidDataException), typeof(InvalidCastException)], failure.InnerExceptions.Select(inner => inner.GetType()));
        // The first and the third receiver left these entries.
        Assert.Equal(["u1", "u1"], called);
        // A delegate without receivers is null, and calling it must simply finish.
        await ((Func<Task>?)null).InvokeAllAsync();
    }
}
