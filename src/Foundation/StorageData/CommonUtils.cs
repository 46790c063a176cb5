namespace Structure;

public static class CommonUtils
{
    /// <summary>A chance from 0 to 1. Both ends are in the draw, so even 0 can come true, once in a very long while.</summary>
    public static bool CheckRatio(float ratio) => Dice.Play.Unit() <= ratio;

    public static List<MoneyData> Int2ArrayToMoneyDataList(Int2[] datas) => [.. datas.Select(data => new MoneyData(data))];

    /// <summary>A copy through JSON, for small things and never every frame.</summary>
    public static T DeepCopy<T>(T value) => ExcelManager.DeepCopy(value)!;
}
