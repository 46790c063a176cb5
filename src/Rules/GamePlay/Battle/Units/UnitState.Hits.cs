namespace GamePlay.Battle;

// What is seen and heard of hits.
public abstract partial class UnitState
{
    /// <summary>Effects that are on the unit now.</summary>
    readonly List<SceneObject> hitEffectList = [];
    Action<SceneObject>? forgetHitEffect;

    /// <summary>Where hits show, from the middle of the body.</summary>
    protected virtual Vector2 HitOffset => Vector2.Zero;

    public virtual void OnHit(BulletState bullet)
    {
        ShowHit();
        PlayHitEffect(bullet.Data.HitEffect, HitOffset);
        PlayHitSound(bullet.Data.HitSound);
    }

    public virtual void OnHit(BombObj bomb)
    {
        ShowHit();
        PlayHitEffect(bomb.data.HitEffect, HitOffset);
    }

    public virtual void OnHit(TrapObj trap) => PlayHitEffect(trap.data.HitEffect);

    public void PlayHitEffect(string? effectPath, Vector2 offset = default)
    {
        if (string.IsNullOrEmpty(effectPath) || GetSpinePoint(Constants.BATTLE_POINT_MIDDLE_KEY) is not { } middle) return;
        if (PoolManager.Get(effectPath, EPoolType.Battle, true) is not { } effect) return;
        effect.SetParent(middle, false);
        effect.LocalPosition = offset;
        effect.LocalAngle = 0;
        hitEffectList.Add(effect);
        if (effect.Get<DelayRelease>() is { } release) release.onRelease += forgetHitEffect ??= effect => hitEffectList.Remove(effect);
    }

    public void PlayHitSound(string? soundName)
    {
        if (!string.IsNullOrEmpty(soundName)) AudioMgr.Instance.PlaySound3D(soundName, GetPosition());
    }

    /// <summary>Lets a word, or what the arguments say, rise over the unit.</summary>
    public void ShowTips(ReadOnlySpan<char> value, ResourceArgs args) => HitNum.Raise(this, value, args);

    public void ShowTips(ResourceArgs args) => ShowTips("", args);

    void ShowHit()
    {
        if (immuneTime <= 0) charObj?.hitReaction?.Play();
    }

    /// <summary>Lets the effects of hits on the unit go on, which stand still with the battle: on a dead hero they mustn't.</summary>
    protected void ResumeHitEffects()
    {
        foreach (SceneObject effect in hitEffectList) effect.ParticleCollector()?.Resume();
    }
}
