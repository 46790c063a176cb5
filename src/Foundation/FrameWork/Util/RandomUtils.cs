namespace FrameWork;

/// <summary>Draws and chances of the game's rules.</summary>
public static class RandomUtils
{
    const float TwoPi = 6.2831855f;

    /// <summary>One item, with a probability proportional to its weight.</summary>
    public static T WeightedRandom<T>(List<WeightedItem<T>> weightedItems)
    {
        if (weightedItems == null || weightedItems.Count == 0) throw new ArgumentException("Weighted items list cannot be empty");
        int total = 0;
        foreach (WeightedItem<T> entry in weightedItems)
        {
            if (entry.Weight < 0) throw new ArgumentException($"Negative weight detected for item: {entry.Item}");
            total += entry.Weight;
        }
        if (total < 1) throw new InvalidOperationException("Total weight must be greater than 0");
        int left = Dice.Play.Int(0, total);
        foreach (WeightedItem<T> entry in weightedItems)
        {
            left -= entry.Weight;
            if (left < 0) return entry.Item;
        }
        throw new InvalidOperationException("Total weight must be greater than 0");
    }

    public static T HierarchicalRandom<T>(List<WeightedItem<WeightedItemGroup<T>>> categories) => WeightedRandom(WeightedRandom(categories).items);

    public static void FisherYatesShuffle<T>(IList<T> list)
    {
        for (int n = list.Count; n > 1;)
        {
            int j = Dice.Play.Int(0, n--);
            (list[j], list[n]) = (list[n], list[j]);
        }
    }

    /// <summary>The chance of at least one success in one try more than were made.</summary>
    public static float PseudoRandomDistribution(float baseProbability, int attempts) => 1 - MathF.Pow(1 - baseProbability, attempts + 1);

    public static float NextGaussian(float mean, float stdDev)
    {
        // A first draw of 1 would lead to the logarithm of 0.
        float u1 = Math.Min(Dice.Play.Unit(), 1 - 1e-7f), u2 = Dice.Play.Unit();
        return mean + MathF.Sqrt(-2 * MathF.Log(1 - u1)) * MathF.Sin(TwoPi * (1 - u2)) * stdDev;
    }

    public static int Poisson(float lambda)
    {
        float limit = MathF.Exp(-lambda), p = 1;
        int k = -1;
        do
        {
            p *= Dice.Play.Unit();
            k++;
        }
        while (p > limit);
        return k;
    }

    /// <summary>The share of true answers; 0 when nothing was asked.</summary>
    public static float MonteCarloSimulate(Func<bool> simulation, int iterations)
    {
        int hits = 0;
        for (int i = 0; i < iterations; i++)
            if (simulation()) hits++;
        return iterations > 0 ? hits / (float)iterations : 0;
    }

    public static float DecayingProbability(float baseProbability, float decayRate, float minProbability) =>
        Math.Max(minProbability, baseProbability - Time.Delta * decayRate);

    /// <summary>A draw that succeeds at the latest with the threshold's attempt; also gives the number of failures since then.</summary>
    public static (bool Success, int Attempts) PityMechanism(float baseRate, int pityThreshold, int currentAttempts)
    {
        bool success = Dice.Play.Unit() < baseRate || currentAttempts >= pityThreshold - 1;
        return (success, success ? 0 : currentAttempts + 1);
    }
}
