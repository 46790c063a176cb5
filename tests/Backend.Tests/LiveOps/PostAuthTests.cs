/*
 * Runs PostAuthInitializationHelper.RunAsync alone, without a server, a player or a module. Run
 * hands it delegates that write down each step, so a test can compare what was done, and in which
 * order, as one string. The schedule is the same List throughout, and the feature's name decides
 * what is found in it: race has containers, chess has none. Failures are thrown from the listing
 * or the binding, and the lines that the helper logs are collected in log.
 */
using Quelto.Norvek.FeatureInstance;

namespace Backend.Tests.LiveOps;

public sealed class PostAuthTests
{
    /// <summary>
    /// Of these, race gets a, b, p and a again: the timed instances come first, then the permanent
    /// ones. A finished instance still counts, an empty container id is left out, and q belongs to
    /// another feature. The second a stays in the list.
    /// </summary>
    static readonly FeatureInstanceListResult List = new()
    {
        Instances =
        [
            new() { FeatureId = "race", ContainerId = "a", InstanceId = "a-1", State = FeatureState.Finished },
            new() { FeatureId = "race", ContainerId = "" }, new() { FeatureId = "quest", ContainerId = "q" },
            new() { FeatureId = "race", ContainerId = "b", InstanceId = "b-7" },
        ],
        PermanentInstances = [new() { FeatureId = "race", ContainerId = "p" }, new() { FeatureId = "race", ContainerId = "a" }],
    };

    readonly List<string> log = [];
    readonly Associations associations = new();

    /// <summary>What is bound in the end, what the event was told to do, and what the log says.</summary>
    [Theory]
    [InlineData("race", null, null, "bind a b p a, sync", "Resolved 4 container(s) for feature 'race': [a, b, p, a]")]
    [InlineData("chess", null, null, "bind , clear", "Sync skipped.")]
    [InlineData("race", typeof(TimeoutException), null, "sync", "Failed to list Feature Instance for feature 'race' (timeout)")]
    [InlineData("race", null, typeof(IOException), "bind a b p a", "Failed to bind container ids for feature 'race' (I/O)")]
    [InlineData("chess", null, typeof(HttpRequestException), "bind ", "Failed to unbind containers for empty feature 'chess' (network)")]
    public async Task The_schedule_decides_what_a_live_event_does(string feature, Type? listFailure, Type? bindFailure, string expected, string expectedLine)
    {
        // An empty schedule binds nothing and then clears. A failed listing skips the binding but
        // still synchronises what was bound before. A failed binding ends the work without a
        // synchronisation or a clearing.
        Assert.Equal(expected, await Run(feature, listFailure, bindFailure));
        Assert.Contains(log, line => line.Contains(expectedLine));
    }

    [Fact]
    public async Task Mistakes_and_cancellations_get_out()
    {
        // Only failures such as timeouts, I/O and network errors are logged and swallowed. A
        // programming mistake or a cancellation must reach the caller, from the listing as from
        // the binding.
        await Assert.ThrowsAsync<InvalidOperationException>(() => Run("race", typeof(InvalidOperationException), null));
        await Assert.ThrowsAsync<OperationCanceledException>(() => Run("race", typeof(OperationCanceledException), null));
        await Assert.ThrowsAsync<OperationCanceledException>(() => Run("race", null, typeof(OperationCanceledException)));
    }

    [Fact]
    public async Task A_run_of_its_own_time_hides_what_is_always_on()
    {
        await Run("race", null, null);
        // Container a is listed twice, as instance a-1 and as permanent without an instance id.
        // The timed one wins, although the permanent one comes later.
        Assert.True(associations.TryGetInstanceId("a", out string? instance));
        // Three stands for a, b and p: the double a counts once.
        Assert.Equal(("a-1", 3), (instance, associations.Count));
        Assert.False(associations.TryGetInstanceId("", out _));
        // The same cache is filled again for a feature without entries. It ends up empty, so an
        // update replaces the old entries and doesn't add to them.
        await Run("chess", null, null);
        Assert.Equal(0, associations.Count);
    }

    async Task<string> Run(string feature, Type? listFailure, Type? bindFailure)
    {
        List<string> done = [];
        // A failure is thrown by the delegate itself, before there is any task, so the helper has
        // to catch that as well as a failed task.
        await PostAuthInitializationHelper.RunAsync(
            "Test", feature, "me", _ => listFailure == null ? Task.FromResult(List) : throw Make(listFailure), associations.UpdateFromList,
            (ids, _) =>
            {
                // Written down before the failure, which is why the expected text names the
                // binding even where it fails.
                done.Add("bind " + string.Join(' ', ids));
                return bindFailure == null ? Task.CompletedTask : throw Make(bindFailure);
            },
            _ => Note("clear"), _ => Note("sync"), static () => 1, new(log.Add, log.Add, PostAuthExceptionPolicy.IsRecoverable, PostAuthExceptionPolicy.Categorize));
        return string.Join(", ", done);

        Task Note(string what)
        {
            done.Add(what);
            return Task.CompletedTask;
        }
    }

    /// <summary>
    /// The type needs a public constructor without parameters, which the exceptions used here have.
    /// </summary>
    static Exception Make(Type type) => (Exception)Activator.CreateInstance(type)!;

    sealed class Associations : FeatureInstanceAssociationCacheBase;
}
