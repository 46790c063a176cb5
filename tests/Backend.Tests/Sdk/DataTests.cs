/*
 * Fixes the edge cases of small data helpers: a cache, texts cut to a number of bytes, profiler
 * values, hashes, dates and results. Each test stands alone and calls the helper directly; time in
 * the cache test comes from a fake clock that moves when it is advanced.
 */
using Quelto.Plimsa.Core.Cache;
using Quelto.Plimsa.Core.Extensions;
using Quelto.Plimsa.Core.Profiling;
using Quelto.Plimsa.Core.Results;

namespace Backend.Tests.Sdk;

public sealed class DataTests
{
    [Fact]
    public void The_cache_drops_what_was_used_longest_ago_and_what_is_too_old()
    {
        FakeTimeProvider clock = new();
        LruCache<string, int> cache = new(2, TimeSpan.FromSeconds(1), clock);
        cache.Set("a", 1);
        cache.Set("b", 2);
        // The lookup makes "a" the most recently used, so "b" has to go when "c" exceeds the
        // capacity of 2.
        Assert.True(cache.TryGet("a", out _));
        cache.Set("c", 3);
        Assert.Equal((true, false, true), (cache.TryGet("a", out _), cache.TryGet("b", out _), cache.TryGet("c", out _)));
        // The clock moves by exactly the lifetime, and an entry of that age already counts as too
        // old.
        clock.Advance(TimeSpan.FromSeconds(1));
        Assert.False(cache.TryGet("a", out _));
        // The failed lookup removed "a". "c" is just as old but is still counted, because nobody
        // has asked for it since.
        Assert.Equal(1, cache.Count);

        // A negative lifetime means that entries do not grow old, whereas zero is refused below.
        LruCache<string, int> lasting = new(2, TimeSpan.FromSeconds(-1), clock);
        lasting.Set("a", 1);
        clock.Advance(TimeSpan.FromDays(9));
        Assert.True(lasting.TryGet("a", out _));
        Assert.False(lasting.TryGet(null, out _));
        Assert.Throws<ArgumentException>("capacity", () => new LruCache<string, int>(0));
        Assert.Throws<ArgumentException>("ttl", () => new LruCache<string, int>(5, TimeSpan.Zero));
    }

    /// <summary>
    /// Limits are in UTF-8 bytes. In "aé" the second letter takes bytes 2 and 3, so a limit of 2
    /// leaves "a"; the emoji takes four, so "a😀" needs 5 and a limit of 4 also leaves "a".
    /// </summary>
    [Theory]
    [InlineData("aé", 2, "a")]
    [InlineData("abc", 3, "abc")]
    [InlineData("a😀b", 4, "a")]
    [InlineData("", 0, "")]
    [InlineData(null, 3, null)]
    public void A_text_is_cut_between_letters(string? text, int bytes, string? expected) => Assert.Equal(expected, text.TruncateToBytes(bytes));

    [Fact]
    public void Short_texts_fit_into_plain_bytes()
    {
        Assert.Equal(new string('a', 128), ((BlittableString128)new string('a', 200)).ToString());
        // 127 bytes and the two of "é" make 129, so the letter is dropped whole and one byte stays
        // free.
        Assert.Equal(new string('a', 127), ((BlittableString128)(new string('a', 127) + "é")).ToString());
        Assert.Equal("", ((BlittableString128)(string?)null).ToString());
        Assert.True((BlittableString128)"Straße" == "Straße" && (BlittableString128)"a" != "b");
        // The text may fill all 128 bytes, so a field added to the struct would change its size
        // and break this.
        Assert.Equal(128, System.Runtime.CompilerServices.Unsafe.SizeOf<BlittableString128>());
    }

    [Fact]
    public void Frame_data_is_copied_only_after_a_change()
    {
        ProfilerFrameData<long, int> data = new(4);
        Assert.Empty(data.Values);
        Assert.True(data.Add(1, 10));
        // False says that the key was known; the value is replaced all the same.
        Assert.False(data.Add(1, 11));
        Assert.Equal([11], data.Values);
        // Two reads without a change between them return the same object, so reading again makes
        // no new copy.
        Assert.Same(data.Values, data.Values);
        Assert.True(data.Remove(1));
        Assert.False(data.Remove(1));
        Assert.Empty(data.Values);
    }

    [Fact]
    public void Hashes_and_dates_are_written_as_others_compare_them()
    {
        // The digits are in capitals, which matters to whoever compares the hash as text.
        Assert.Equal("A9993E364706816ABA3E25717850C26C9CD0D89D", "abc".ToSha1());
        Assert.Equal("2024-03-05T09:07:03.250Z", new DateTime(2024, 3, 5, 9, 7, 3, 250, DateTimeKind.Local).ToIsoFormat());
    }

    [Fact]
    public async Task A_result_goes_on_only_as_long_as_all_goes_well()
    {
        Result<int, DayOfWeek> good = 3, bad = new Error<DayOfWeek>(DayOfWeek.Monday, "Too early");
        Assert.Equal("Success(6)", good.Map(value => value * 2).ToString());
        // A failure passes through unchanged, and the function given to BindAsync has no effect on
        // it.
        Assert.Equal("Failure(Monday: \"Too early\")", (await Task.FromResult(bad).BindAsync(_ => Task.FromResult(good))).ToString());
        // The exception does not escape; it becomes an error with the given code, its message and
        // its type.
        Assert.Equal("Friday: \"odd\" (InvalidDataException)",
            (await Result.TryAsync<int, DayOfWeek>(() => throw new InvalidDataException("odd"), DayOfWeek.Friday)).Error.ToString());
        // A tuple is filled from left to right, so value has been set by TryGetValue before it is
        // read.
        Assert.Equal((false, 0, 7), (bad.TryGetValue(out int value), value, bad.GetValueOrDefault(7)));
    }
}
