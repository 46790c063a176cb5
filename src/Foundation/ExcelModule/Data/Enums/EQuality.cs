namespace ConfigData;

/// <summary>Grades of things, from grey to gold.</summary>
public enum EQuality
{
    S = 0,
    Quality1 = 1,
    Quality2 = 2,
    Quality3 = 3,
    Quality4 = 4,
    Quality5 = 5,
    Quality6 = 6,
    Quality7 = 7,
}
