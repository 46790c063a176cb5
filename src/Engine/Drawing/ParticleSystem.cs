namespace Engine.Drawing;

public sealed class ParticleSystem : Component
{
    public bool Loop;
    public void Play() { }
    public void Pause() { }
    public void Clear() { }
}
