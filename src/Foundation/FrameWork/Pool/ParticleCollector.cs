using Engine.Drawing;

namespace FrameWork;

/// <summary>All effects of one object together: they stand still, go on, begin anew.</summary>
public sealed class ParticleCollector : Component
{
    /// <summary>A trail stands still when it lives so many times as long.</summary>
    const float Halt = 100000;

    readonly List<ParticleSystem> particleSystems = [];
    readonly List<TrailRenderer> trails = [];
    bool isPause;

    public void ReStart()
    {
        foreach (ParticleSystem particles in particleSystems)
        {
            particles.Clear();
            particles.Play();
        }
        foreach (TrailRenderer trail in trails) trail.Clear();
    }

    public void Pause()
    {
        if (!this.Exists() || !Owner.IsOn || isPause) return;
        isPause = true;
        foreach (ParticleSystem particles in particleSystems) particles.Pause();
        foreach (TrailRenderer trail in trails) trail.Lifetime *= Halt;
    }

    public void Resume()
    {
        if (!this.Exists() || !Owner.IsOn || !isPause) return;
        isPause = false;
        foreach (ParticleSystem particles in particleSystems) particles.Play();
        foreach (TrailRenderer trail in trails) trail.Lifetime /= Halt;
    }

    public void SetPace(float pace)
    {
        foreach (ParticleSystem particles in particleSystems) particles.Pace = pace;
    }

    public void NoLoop()
    {
        foreach (ParticleSystem particles in particleSystems) particles.Loop = false;
    }

    /// <summary>Pools use a collector before its object is first active, so it collects as soon as it is there.</summary>
    protected override void OnLoaded()
    {
        Owner.GetAllBelow(particleSystems, alsoInactive: true);
        Owner.GetAllBelow(trails, alsoInactive: true);
    }
}
