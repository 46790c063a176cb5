namespace Engine.Drawing;

/// <summary>Something whose alpha tweens and animators can change: a renderer, or a group that fades all below it.</summary>
public interface IFade
{
    float Alpha { get; set; }
}
