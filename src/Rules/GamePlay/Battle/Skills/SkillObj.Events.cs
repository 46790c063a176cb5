using ConfigData;

namespace GamePlay.Battle;

// What happens to a skill, and who hears of it: its effects, and the skill that called its owner into the battle.
public partial class SkillObj
{
    /// <summary>The skill whose summon the owner is.</summary>
    SkillObj? SummonerSkill => owner.isSummon ? owner.summoner?.skill : null;

    public virtual void OnHit(UnitState target, BulletState bullet)
    {
        Say("{0}命中");
        Repel(target, GetBlowFrom(bullet, target));
        Raise(new(EEffectEvent.OnHit, this) { target = target, bullet = bullet });
        SummonerSkill?.OnSummonHit(owner, target, bullet);
    }

    public virtual void OnHit(UnitState target, BombObj bomb)
    {
        Say("{0}命中");
        Repel(target, bomb.GetPosition());
        Raise(new(EEffectEvent.OnHit, this) { target = target, bomb = bomb, isBomb = true });
        SummonerSkill?.OnSummonHit(owner, target, bomb);
    }

    /// <summary>The hit is a critical one, unless an effect takes that back.</summary>
    public virtual void OnAtkCrit(UnitState target, DamageInfo damageInfo) => Raise(About(EEffectEvent.OnAtkCrit, target, damageInfo));

    /// <summary>The hit will kill: the target still stands.</summary>
    public virtual void OnKillTarget(UnitState target, DamageInfo damageInfo)
    {
        Raise(About(EEffectEvent.OnKillTarget, target, damageInfo));
        SummonerSkill?.OnSummonKillTarget(owner, target, damageInfo);
    }

    public void OnCreateBullet(BulletState bullet)
    {
        Raise(new(EEffectEvent.OnCreateBullet, this) { bullet = bullet });
        fireBulletList.Add(bullet);
    }

    public virtual void RemoveBullet(BulletState bullet)
    {
        Raise(new(EEffectEvent.OnRemoveBullet, this) { target = bullet.target, bullet = bullet });
        fireBulletList.Remove(bullet);
        owner.OnSkillRemoveBullet(this);
    }

    public virtual void OnOwnerHpChanged() => Raise(new(EEffectEvent.OnHpChanged, this));
    public void OnOwnerShieldChanged(int lastShield) => Raise(new(EEffectEvent.OnShieldChanged, this) { lastShield = lastShield });
    public virtual void InTrap(TrapObj trap) => Raise(new(EEffectEvent.InTrap, this) { trap = trap });

    /// <summary>A key of the owner's animation; one without a name comes from a frame animation.</summary>
    public virtual void OnEvent(string animName, string key)
    {
        if ((animName == "" || animName == Data.Anim) && key == "atk") OnAtkEvent();
        for (int i = fireBulletList.Count - 1; i >= 0; i--) fireBulletList[i].OnCasterEvent(animName, key);
    }

    /// <summary>The moment of the shot.</summary>
    public virtual void OnAtkEvent()
    {
        Say("{0}触发事件atk");
        Raise(new(EEffectEvent.OnAtkEvent, this));
    }

    /// <summary>An animation of the owner has come to its end.</summary>
    public virtual void OnSpineAnimComplete(string animName) { }

    // The same of units that this skill has called.
    public void OnSummonChar(UnitState summonChar) => Raise(new(EEffectEvent.OnSummonChar, this) { summonChar = summonChar });
    public virtual void OnSummonTriggerRound(UnitState summonChar, UnitState? target) =>
        Raise(new(EEffectEvent.OnSummonTriggerRound, this) { target = target, summonChar = summonChar });
    public virtual void OnSummonRoundEnd(UnitState summonChar) => Raise(new(EEffectEvent.OnSummonRoundEnd, this) { summonChar = summonChar });
    public virtual void OnSummonHit(UnitState summonChar, UnitState target, BulletState bullet) =>
        Raise(new(EEffectEvent.OnSummonHit, this) { target = target, bullet = bullet, summonChar = summonChar });
    public virtual void OnSummonHit(UnitState summonChar, UnitState target, BombObj bomb) =>
        Raise(new(EEffectEvent.OnSummonHit, this) { target = target, bomb = bomb, isBomb = true, summonChar = summonChar });
    public virtual void OnSummonKillTarget(UnitState summonChar, UnitState target, DamageInfo damageInfo) =>
        Raise(About(EEffectEvent.OnSummonKillTarget, target, damageInfo) with { summonChar = summonChar });
    public virtual void OnSummonPreRelease(UnitState summonChar) => Raise(new(EEffectEvent.OnSummonPreRelease, this) { summonChar = summonChar });
    public virtual void OnSummonDeadEvent(UnitState summonChar) => Raise(new(EEffectEvent.OnSummonDeadEvent, this) { summonChar = summonChar });

    /// <summary>Gives the skill an effect, or more of one that it has.</summary>
    public void AddEffectParam(EffectParam.Data row)
    {
        foreach (BaseEffect old in effectList)
        {
            if (old.EffectName != row.EffectLogic) continue;
            old.AddEffect(row.Param, owner);
            return;
        }
        BaseEffect effect = Logic.CreateEffect(row.EffectLogic);
        effect.SetConfig(row);
        effect.OnCreate(new(owner, row.SkillId));
        effect.AddEffect(row.Param, owner);
        effectList.Add(effect);
        effectAdded = true;
    }

    /// <summary>One effect that fails doesn't keep the others from leaving.</summary>
    public void ClearEffectParam()
    {
        foreach (BaseEffect effect in effectList)
        {
            try { effect.OnDestroy(); }
            catch (Exception exception) { DLog.LogError($"[{effect.EffectName}] OnDestroy: {exception}"); }
        }
        effectList.Clear();
    }

    /// <summary>Effects may teach the owner further effects meanwhile.</summary>
    void Raise(in EffectContext context)
    {
        for (int i = 0; i < effectList.Count; i++) effectList[i].Apply(context);
    }

    EffectContext About(EEffectEvent eventType, UnitState target, DamageInfo damage) =>
        new(eventType, this) { target = target, bullet = damage.bullet, bomb = damage.bombObj, isBomb = damage.damageType == DamageType.Bomb };

    /// <summary>At close quarters a muzzle reaches past the middle of whom it hits: a hero would be drawn to the gun, and into who holds it.</summary>
    static Vector2 GetBlowFrom(BulletState bullet, UnitState target)
    {
        Vector2 place = bullet.GetPosition(), middle = target.PointAt(Constants.BATTLE_POINT_MIDDLE_KEY), shooter = bullet.caster.PointAt(Constants.BATTLE_POINT_MIDDLE_KEY);
        return target is PlayerCharState && Vector2.Dot(middle - place, middle - shooter) < 0 ? shooter : place;
    }

    void Repel(UnitState target, Vector2 from)
    {
        if (CommonUtils.CheckRatio(Data.RepelRatio)) target.OnRepel(from, Data.RepelSpeed, Vector2.Zero);
    }
}
