using Engine.Drawing;

namespace GamePlay.Battle;

/// <summary>Films the landing place for a picture on the screen.</summary>
public sealed class CameraExtraction : Component
{
    const int Width = 500, Height = 200;

    public Camera rtCamera = null!;

    public Texture texture { get; private set; } = null!;

    protected override void OnCreated() => rtCamera.Target = texture = new(Width, Height);

    protected override void OnDestroyed() => texture.Release();
}
