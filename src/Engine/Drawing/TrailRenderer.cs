namespace Engine.Drawing;

public sealed class TrailRenderer : Component
{
    public float Lifetime;
    public void Clear() { }
}
