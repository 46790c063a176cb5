using Engine.Physics;

namespace GamePlay.Battle;

/// <summary>Sets off explosions and finds whom they hit.</summary>
public sealed class BombManager : IBattleModule
{
    readonly List<BombObj> bombs = [];
    readonly List<Collider> contacts = [];

    /// <summary>Sets off a bomb by its chance.</summary>
    /// <param name="skill">Whose bomb it is.</param>
    /// <param name="bullet">What carried it.</param>
    /// <param name="bombId">The row's key.</param>
    /// <param name="position">Where it goes off.</param>
    /// <param name="mainTarget">Whom it hits harder than the others.</param>
    public void AddBomb(SkillObj skill, BulletState? bullet, int bombId, Vector2 position, UnitState? mainTarget = null)
    {
        if (battleManager.propertyManager.GetBombProp(skill.owner.Id, bombId) is not { } row || !CommonUtils.CheckRatio(row.BombRatio)) return;
        if (PoolManager.Get(row.Prefab!, EPoolType.Battle) is not { } thing) return;
        thing.SetParent(BattleRoot.GetLayer(BattleRoot.BehindHero), false);
        thing.LocalScale = new(row.BombRange, row.BombRange);
        thing.Position = position;
        BombObj bomb = Logic.CreateBomb(row.Logic);
        bomb.targetId = mainTarget?.Id ?? -1;
        bomb.OnCreate(skill, bullet, row, thing);
        bombs.Add(bomb);
    }

    public void RemoveBomb(BombObj bomb) => bombs.Remove(bomb);

    public override void Update(float dt) { }

    public override void FixedUpdate(float dt)
    {
        // A hit may set off further bombs: they burst in the same step.
        for (int i = 0; i < bombs.Count; i++)
        {
            BombObj bomb = bombs[i];
            if (!bomb.collider.Enabled) continue;
            Space.Overlap(bomb.collider, contacts, triggers: true);
            PutFirst(bomb.targetId);
            foreach (Collider contact in contacts)
            {
                if (!battleManager.units.collider2D2Unit.TryGetValue(contact, out UnitState? unit)) continue;
                if (unit.dead || unit.camp == bomb.camp || bomb.InHitRecord(unit) || unit.IsAtkIgnore()) continue;
                DLog.Log("Bomb Hit");
                bomb.OnHit(unit);
            }
            bomb.collider.Enabled = false;
        }
    }

    public override void ExitBattle()
    {
        foreach (BombObj bomb in bombs) PoolManager.Release(bomb.prefab);
        bombs.Clear();
    }

    /// <summary>Lets the unit for whom a bomb was meant be hit first: a bomb hits only so many.</summary>
    void PutFirst(int unitId)
    {
        int place = contacts.FindIndex(contact => battleManager.units.collider2D2Unit.GetValueOrDefault(contact)?.Id == unitId);
        if (place > 0) (contacts[0], contacts[place]) = (contacts[place], contacts[0]);
    }
}
