using Engine.Physics;
using Engine.Tweens;
using Engine.UI;

namespace GamePlay.Battle;

/// <summary>A missile that clears the way for the ship.</summary>
public sealed class ExtractionBomb : Component
{
    /// <summary>Seconds in which the blast swallows somebody.</summary>
    const float FadeSeconds = 0.2f;

    static readonly List<Collider> hit = [];
    static BattleManager battleManager = null!;

    /// <summary>What the blast reaches.</summary>
    public Collider mCollider = null!;
    public AnimEventRelease animEvent = null!;

    public static void InitStatic() => battleManager = BattleManager.Instance;

    /// <param name="place">Where it bursts.</param>
    /// <param name="depth">The height down to which its blast reaches, through all floors.</param>
    public static void Launch(Vector2 place, float depth)
    {
        SceneObject strike = PoolManager.Get(Constants.EXTRACTION_BOMB_PREFAB, EPoolType.Battle)!;
        // It comes down among the enemies: the hero and his people stand before it.
        strike.SetParent(BattleRoot.GetLayer(BattleRoot.BehindHero), false);
        strike.SiblingIndex = 0;
        strike.LocalScale = Vector2.One;
        strike.Position = place;
        ExtractionBomb bomb = strike.Get<ExtractionBomb>()!;
        bomb.mCollider.Owner.Position = place with { Y = depth };
        bomb.SetOnEvent();
        AudioMgr.Instance.PlaySound("Missile");
    }

    /// <summary>Waits for the animation to tell of the blast and of its own end.</summary>
    public void SetOnEvent()
    {
        animEvent.SetOnEvent("bomb", () =>
        {
            AudioMgr.Instance.PlaySound("Missile_bomb");
            CameraShake.Quake();
            CheckKillEnemy();
        });
        animEvent.SetOnEvent("finish", () => Owner.SetActive(false));
    }

    /// <summary>The battle is won: enemies burst, but nothing counts any more.</summary>
    public void CheckKillEnemy()
    {
        mCollider.Enabled = true;
        Space.Overlap(mCollider, hit, Layers.Mask(Constants.LAYER_GROUP_ENEMY));
        foreach (Collider collider in hit)
        {
            if (!battleManager.units.collider2D2Unit.TryGetValue(collider, out UnitState? unit) || unit is not EnemyCharState { dead: false } enemy) continue;
            CanvasGroup body = enemy.prefab.GetOrAdd<CanvasGroup>();
            // Another blast has him already.
            if (body.Alpha < 1) continue;
            EnemyCharState_Die.ShowDieEffect(enemy);
            EnemyCharState_Die.ShowDieBlood(enemy);
            Swallow(body);
            if (enemy.curVehicle is { } vehicle) Swallow(vehicle.fade);
        }
    }

    static void Swallow(CanvasGroup all) => Tween.Fade(all, 0, FadeSeconds).OnComplete(() => all.Owner.SetActive(false));

    protected override void OnEnabled() => mCollider.Enabled = false;
}
