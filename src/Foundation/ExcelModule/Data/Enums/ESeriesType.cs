namespace ConfigData;

/// <summary>Elements of damage: physical, fire, ice, poison, electricity, energy. Also the place in lists that have one value for each.</summary>
public enum ESeriesType
{
    PHY = 0,
    FIR = 1,
    ICE = 2,
    TOX = 3,
    ELE = 4,
    NRG = 5,
}
