namespace ConfigData;

/// <summary>Difficulties of a chapter.</summary>
public enum EDiff
{
    Normal = 0,
    Elite = 1,
}
