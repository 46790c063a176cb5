/*
 * Adds up rewards by id, gathers the properties of equipment, compares dictionaries and arrays,
 * and picks or shuffles at random. Both merges hand the second list, item by item, to
 * AddRewardToRewards, which changes the first list in place and returns that same list.
 * CopyAndShuffle leaves the collection it is given as it was, while Shuffle reorders the caller's
 * own list. Nothing is stored here between calls.
 */
namespace GamePlay;

/// <summary>Rewards and other collections.</summary>
public static partial class Utils
{
    /// <summary>Adds to the first list, which from then on shares the other one's new items.</summary>
    public static List<MoneyData> MergeRewardDatas(List<MoneyData> rewards, List<MoneyData> rewards1)
    {
        foreach (MoneyData money in rewards1) AddRewardToRewards(rewards, money);
        return rewards;
    }

    public static List<StoneData> MergeRewardDatas(List<StoneData> rewards, List<StoneData> rewards1)
    {
        foreach (StoneData stone in rewards1) AddRewardToRewards(rewards, stone);
        return rewards;
    }

    public static List<MoneyData> AddRewardToRewards(List<MoneyData> rewardDatas, MoneyData money)
    {
        // The item already in the list grows and the new one is dropped: 5 and then 3 of one id
        // leave a single item of 5 + 3 = 8. An item with a new id goes in itself, not as a copy,
        // so a later addition of that id changes the caller's object too.
        if (rewardDatas.Find(known => known.id == money.id) is { } same) same.num += money.num;
        else rewardDatas.Add(money);
        return rewardDatas;
    }

    public static List<StoneData> AddRewardToRewards(List<StoneData> rewardDatas, StoneData reward)
    {
        if (rewardDatas.Find(known => known.id == reward.id) is { } same) same.count += reward.count;
        else rewardDatas.Add(reward);
        return rewardDatas;
    }

    /// <summary>The properties of several pieces of equipment together: the special one, and more with the quality.</summary>
    public static EquipPropertyData ParseEquipDatas(List<EquipData> datas)
    {
        EquipPropertyData sum = new();
        foreach (EquipData data in datas)
        {
            ConfigData.Equip.Data row = data.Config!;
            if (data.S) Overlay(row.Func1);
            // The steps add up: Quality5 brings Func2, Func3 and Func4, but not Func5. Func1 hangs
            // on S alone, whatever the quality.
            if (data.quality >= EQuality.Quality3) Overlay(row.Func2);
            if (data.quality >= EQuality.Quality4) Overlay(row.Func3);
            if (data.quality >= EQuality.Quality5) Overlay(row.Func4);
            if (data.quality >= EQuality.Quality6) Overlay(row.Func5);
        }
        return sum;

        void Overlay(int id)
        {
            // An id without a row adds nothing.
            if (ConfigData.EquipProperty.Get(id) is { } property) sum.Overlay(property);
        }
    }

    /// <summary>What is new or different in the second one; the standard output tells it all.</summary>
    public static Dictionary<string, string> CompareDictionaries(Dictionary<string, string> dict1, Dictionary<string, string> dict2)
    {
        List<KeyValuePair<string, string>> added = [.. dict2.Where(entry => !dict1.ContainsKey(entry.Key))];
        // These are only printed; the result doesn't tell of them.
        List<KeyValuePair<string, string>> removed = [.. dict1.Where(entry => !dict2.ContainsKey(entry.Key))];
        List<KeyValuePair<string, string>> modified = [.. dict2.Where(entry => dict1.TryGetValue(entry.Key, out string? old) && old != entry.Value)];
        Console.WriteLine("Added:");
        foreach ((string key, string value) in added) Console.WriteLine($"Key: {key}, Value: {value}");
        Console.WriteLine("\nRemoved:");
        foreach ((string key, string value) in removed) Console.WriteLine($"Key: {key}, Value: {value}");
        Console.WriteLine("\nModified:");
        foreach ((string key, string value) in modified) Console.WriteLine($"Key: {key}, Old Value: {dict1[key]}, New Value: {value}");
        // No key can come twice, which this constructor would refuse: added keys are missing from
        // dict1, modified ones are in it.
        return new(added.Concat(modified));
    }

    /// <summary>
    /// Order counts, and null equals an empty array, as both become empty spans.
    /// </summary>
    public static bool AreArraysEqual(long[] arr1, long[] arr2) => arr1.AsSpan().SequenceEqual(arr2);

    public static bool AreArraysEqual(int[] arr1, int[] arr2) => arr1.AsSpan().SequenceEqual(arr2);

    /// <summary>
    /// An empty array throws, since no index fits it.
    /// </summary>
    public static float RandomValue(float[] values) => values[Dice.Play.Int(0, values.Length)];

    /// <summary>Both one after the other; where one is missing, the other itself.</summary>
    public static T[] AddRange<T>(T[]? array1, T[]? array2) => array1 == null ? array2 ?? [] : array2 == null ? array1 : [.. array1, .. array2];

    public static Queue<T> CopyAndShuffle<T>(Queue<T> original)
    {
        T[] items = [.. original];
        RandomUtils.FisherYatesShuffle(items);
        return new(items);
    }

    public static Stack<T> CopyAndShuffle<T>(Stack<T> original)
    {
        T[] items = [.. original];
        RandomUtils.FisherYatesShuffle(items);
        // The last item of the array ends up on top.
        return new(items);
    }

    public static void Shuffle<T>(List<T> list) => RandomUtils.FisherYatesShuffle(list);
}
