using System.Collections.Concurrent;

namespace ContentBuilder;

static class Work
{
    /// <summary>
    /// Does the same for each on all cores; the results keep the order. Each core takes one at a time: a song takes a thousand times as
    /// long as a click, and whoever got all songs for his share would let the others wait.
    /// </summary>
    public static IEnumerable<TResult> InParallel<T, TResult>(this IEnumerable<T> all, Func<T, TResult> work) =>
        Partitioner.Create(all, EnumerablePartitionerOptions.NoBuffering).AsParallel().AsOrdered().Select(work);
}
