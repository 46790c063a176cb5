namespace ConfigData;

/// <summary>How an offer is paid.</summary>
public enum EBuyType
{
    Ad = 0,
    Free = 1,
    Pay = 2,
    Money = 3,
}
