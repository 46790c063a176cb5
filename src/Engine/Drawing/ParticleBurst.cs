using Engine.Templates;

namespace Engine.Drawing;

/// <summary>Particles that start together.</summary>
[TemplateRecord]
public sealed class ParticleBurst
{
    /// <summary>Seconds after the start of each lap.</summary>
    public float Time;
    public int Count = 10;
}
