namespace Structure;

/// <summary>An amount of a currency or item.</summary>
public sealed class MoneyData
{
    public int id;
    public int num;

    public MoneyData() { }

    public MoneyData(int id, int num) => (this.id, this.num) = (id, num);

    public MoneyData(MoneyType moneyType, int num) : this((int)moneyType, num) { }

    public MoneyData(Int2 data) : this(data.x, data.y) { }
}
