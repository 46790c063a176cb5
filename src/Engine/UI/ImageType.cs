namespace Engine.UI;

public enum ImageType
{
    /// <summary>The picture is stretched.</summary>
    Simple,

    /// <summary>Its edges keep their size.</summary>
    Sliced,

    /// <summary>It is repeated.</summary>
    Tiled,

    /// <summary>Only a part of it shows.</summary>
    Filled,
}
