namespace Engine.UI;

public enum ImageType
{
    /// <summary>The picture is stretched.</summary>
    Simple,

    /// <summary>The picture's edges keep their size.</summary>
    Sliced,

    /// <summary>The picture is repeated.</summary>
    Tiled,

    /// <summary>The picture stands in the middle, as high as the rectangle, and goes on to both sides in its mirror.</summary>
    Mirrored,

    /// <summary>Only a part of the picture shows.</summary>
    Filled,
}
