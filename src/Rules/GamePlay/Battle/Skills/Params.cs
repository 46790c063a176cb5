namespace GamePlay.Battle;

/// <summary>The numbers that the texts of a row give to its class, added up.</summary>
static class Params
{
    public static T Sum<T>(string[] texts) where T : struct, IAdditionOperators<T, T, T>
    {
        // Shot after shot asks for the same row, and an upgrade gives it a new list.
        if (Last<T>.Texts == texts) return Last<T>.Value;
        T sum = default;
        foreach (string text in texts) sum += SimpleJsonParser.Deserialize<T>(text);
        (Last<T>.Texts, Last<T>.Value) = (texts, sum);
        return sum;
    }

    static class Last<T>
    {
        public static string[]? Texts;
        public static T Value = default!;
    }
}
