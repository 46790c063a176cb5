namespace GamePlay.Battle;

// How a character is hurt, healed and knocked back.
public abstract partial class CharState
{
    internal const string BubbleBurstPath = "Assets/Bundles/Prefabs/Battle/Effect/BubbleBurst.prefab";

    const float HealEffectSeconds = 1.5f;
    const float RepelSeconds = 0.8f;

    Vector2 repelDir;

    /// <summary>The speed with which a blow throws the character back.</summary>
    float repelSpeed;

    /// <summary>What is left of that speed now.</summary>
    float repelPace;
    BattleTweener? repelTweener;
    Action<float>? repelStep;
    Action? repelEnd;

    /// <summary>The number that rose last over the character.</summary>
    HitNum? lastNumber;

    /// <summary>Lost hit points for whose number there was no room yet.</summary>
    int untold;

    /// <summary>For developers: damage numbers on the player's side too.</summary>
    public static bool SHOW_PLAYER_HIT_NUM { get; set; }

    /// <summary>Whether the hit points that the character loses rise from his body.</summary>
    protected virtual bool ShowsLosses => race == ERace.Enemy || SHOW_PLAYER_HIT_NUM;

    public override void ModResource(ChaResource value, ResourceArgs args = default, bool vibrate = false)
    {
        if (dead) return;
        int lastShield = resource.shield;
        if (args.isInstantKill) value = new(-resource.healthPool, 0);
        if (curVehicle != null) value = curVehicle.VehicleState.Absorb(value);
        resource += value;
        if (value.hp < 0) ShowDamage(-value.hp, args);
        else if (value.hp > 0) ShowHeal(value);
        resource = new(Math.Clamp(resource.hp, 0, chaProp.hp), Math.Clamp(resource.shield, 0, chaProp.shield));
        hpBar?.Refresh(this);
        if (goShield is { IsOn: true } && resource.shield < 1) PlayHitEffect(BubbleBurstPath);
        goShield?.SetActive(resource.shield > 0);
        if (curVehicle?.GetHp() < 1) GetOutVehicle(true);
        // An opponent as weak as that flees, and goes for nobody.
        if (blackboard?.GetFloat("RunAwayHp") >= HpRate) AttackIntent = 0;
        if (resource.hp < 1)
        {
            Kill();
            return;
        }
        for (int i = 0; i < skills.Count; i++)
        {
            skills[i].OnOwnerHpChanged();
            if (resource.shield != lastShield) skills[i].OnOwnerShieldChanged(lastShield);
        }
    }

    /// <summary>Knocks back whoever isn't driving: a blow would throw a driver out of his seat, and not his vehicle.</summary>
    public override void OnRepel(Vector2 fromPos, float repelSpeed, Vector2 addDir)
    {
        if (isInVehicle) return;
        if (repelNum >= Prop.RepelMaxNum)
        {
            DLog.LogFormat("{0} repelNum >= Prop.RepelMaxNum 不执行击退效果", name);
            return;
        }
        if (Prop.RepelDelta <= -1)
        {
            DLog.LogFormat("{0} Prop.RepelDelta <=0 不执行击退效果", name);
            return;
        }
        Vector2 way = this.PointAt(Constants.BATTLE_POINT_MIDDLE_KEY) - fromPos + addDir;
        repelNum++;
        StopRepel();
        // A speed below 0 pulls him instead: he goes the other way.
        repelDir = Utils.Direction(way) * MathF.Sign(repelSpeed);
        this.repelSpeed = MathF.Abs(repelSpeed) * (Prop.RepelDelta + 1);
        repelStep ??= share => repelPace = this.repelSpeed * share * share * BattleManager.data.Speed;
        repelEnd ??= StopRepel;
        repelTweener = BattleTimerMgr.StartTweener(1, 0, RepelSeconds, repelStep, repelEnd, Engine.Animation.Ease.Linear);
    }

    /// <summary>Pushes the character on for a physics step. Each looks for the road anew: he may have got off a ladder since, or be at an edge.</summary>
    protected void StepRepel()
    {
        if (repelTweener != null) CharRigidbody2D.Velocity = FixedRepelDir(repelDir) * repelPace;
    }

    /// <summary>Keeps a knock-back on the road: along a ladder, and never over the end of a floor.</summary>
    public virtual Vector2 FixedRepelDir(Vector2 repelVelocity)
    {
        int rise = MathF.Sign(repelVelocity.Y);
        if (IsOnLadder()) return new(0, rise);
        // Further up there would be no rung any more.
        if (IsBetweenFloors()) return new(0, Math.Min(rise, 0));
        int side = MathF.Sign(repelVelocity.X);
        bool isFree = side < 0 ? CanMoveLeft() : side > 0 && CanMoveRight();
        return new(isFree ? side : 0, 0);
    }

    public override void Pause()
    {
        base.Pause();
        if (repelTweener != null) CharRigidbody2D.Velocity = Vector2.Zero;
    }

    /// <summary>Ends a knock-back: the character stands still again.</summary>
    public void StopRepel()
    {
        if (repelTweener == null) return;
        repelTweener.Destroy();
        repelTweener = null;
        CharRigidbody2D.Velocity = Vector2.Zero;
    }

    void ShowDamage(int damage, ResourceArgs args)
    {
        DLog.LogFormat("{0}受到{1}伤害", name, damage);
        if (args.isCrit) CameraShake.Twitch(GetPosition());
        if (!ShowsLosses) return;
        untold += damage;
        if (HitNum.Raise(this, untold, args) is { } number) lastNumber = number;
        else if (lastNumber?.Add(this, untold) != true) return;
        untold = 0;
    }

    void ShowHeal(ChaResource heal)
    {
        DLog.LogFormat("{0}获得{1}血量恢复 {2}护盾恢复", name, heal.hp, heal.shield);
        if (PoolManager.Get(Constants.RECOVERY_HP_EFFECT, EPoolType.Battle) is not { } effect) return;
        effect.SetParent(GetSpinePoint(Constants.BATTLE_POINT_MIDDLE_KEY), false);
        effect.ResetPlace();
        BattleTimerMgr.AddSingleTimer(HealEffectSeconds, () => PoolManager.Release(effect), false, "CharState");
    }
}
