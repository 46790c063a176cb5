namespace Engine.Drawing;

/// <summary>Something that shows a picture which animators can change.</summary>
public interface IPicture
{
    Sprite? Sprite { get; set; }
}
