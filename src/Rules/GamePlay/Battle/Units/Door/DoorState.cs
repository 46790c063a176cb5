using ConfigData;

namespace GamePlay.Battle;

/// <summary>A door as a target. How it looks, opens and breaks is its block's business.</summary>
public sealed class DoorState : UnitState
{
    MapBlockDoor comp = null!;

    public override ECharType CharType => ECharType.Door;
    public override bool CanTriggerMapPoint => false;
    public override float Radius => comp.radius;
    public override Vector2 Offset => comp.offset;

    public void Init(MapBlockDoor comp, Block.Data config)
    {
        Init();
        this.comp = comp;
        prefab = comp.Owner;
        // In a match a door is on nobody's side.
        camp = BattleManager.battleType == EBattleType.PVE ? (int)Camp.Player : -1;
        resource = new(config.InitHP, 0);
        BattleManager.units.AddUnit(this);
        BattleManager.units.collider2D2Unit[comp.colliderClose] = this;
        isInited = true;
    }

    public override void OnUpdate(float deltaTime) { }
    public override void OnFixedUpdate(float deltaTime) { }

    /// <summary>Changes the door's hit points. A broken door takes no further damage.</summary>
    public override void ModResource(ChaResource value, ResourceArgs args = default, bool vibrate = false)
    {
        if (value.hp < 0)
        {
            if (resource.hp < 1) return;
            DLog.LogFormat("门受到伤害[{0}]", -value.hp);
            comp.ShowHitHint();
        }
        else if (value.hp > 0)
        {
            DLog.LogFormat("门恢复血量[{0}]", value.hp);
        }
        resource += value;
        comp.RefreshHP();
    }

    public override void OnHit(BulletState bullet) => ShowHit();
    public override void OnHit(BombObj bomb) => ShowHit();
    public override void OnHit(TrapObj trap) => ShowHit();
    public override void InTrap(TrapObj trap) { }

    public override bool IsAtkIgnore() => !comp.IsUnlock || comp.IsOpen || BattleManager.battleType == EBattleType.PVP;

    public override SceneObject? GetSpinePoint(string name) => comp.transAim;
    public override string GetName() => $"Door [{comp.id}]";
    public override string ToString() => GetName();
    public override void Clear(bool isExitBattle) { }

    /// <summary>The door a unit stands for.</summary>
    public MapBlockDoor Door => comp;

    void ShowHit()
    {
        if (PoolManager.Get(Constants.DOOR_HIT_EFFECT, EPoolType.Battle, true) is not { } effect) return;
        effect.SetParent(comp.transFirePos, false);
        effect.ResetPlace();
    }
}
