namespace Engine.Audio;

/// <summary>The player's ears. Of several enabled ones the newest counts.</summary>
public sealed class AudioListener : Component
{
    protected override void OnEnabled() => Hearing.Add(this);
    protected override void OnDisabled() => Hearing.Remove(this);
}
