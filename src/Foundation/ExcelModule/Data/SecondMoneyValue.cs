namespace ConfigData;

/// <summary>What waiting time costs in gems.</summary>
public class SecondMoneyValue : Table<SecondMoneyValue, int, SecondMoneyValue.Data>
{
    /// <summary>The gems that so many seconds of waiting cost: the first row that covers them counts, else the last.</summary>
    public static int GemValue(int seconds)
    {
        for (int id = 1; id < Count; id++)
            if (Get(id) is { } step && step.Second >= seconds) return step.GemValue;
        return Get(Count)?.GemValue ?? 0;
    }

    public class Data : Row
    {
        [Label("ID")] public int ID;
        [Label("秒")] public int Second; // up to so many seconds
        [Label("钻石价值,(时间小于秒时用此价值)")] public int GemValue;
    }
}
