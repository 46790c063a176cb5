using Engine.Animation;
using Engine.Physics;
using Engine.Tweens;

namespace GamePlay.Battle;

/// <summary>Bars a ladder for the hero, and is gone for good once it is open. Foes force the bar aside, and it falls shut behind them.</summary>
public sealed class MapBlockBarrier : MapBlock
{
    /// <summary>The degrees by which foes force the bar aside.</summary>
    const float Wide = 75;

    const float OpenSeconds = 0.15f, ShutSeconds = 0.4f;

    static readonly List<Collider> foes = [];

    /// <summary>The bar, which turns round its left end.</summary>
    public SceneObject bar = null!;

    bool isForced;
    Tween swing;

    protected override void OnUnlocked()
    {
        AudioMgr.Instance.PlaySound("ladder");
        MessageCenter.Broadcast(MessageConst.BattleBlockUnlockFinish, [id]);
        base.OnUnlocked();
    }

    protected override void OnFrame()
    {
        if (IsUnlock) return;
        Space.Overlap(Owner.Position, foes, Layers.Mask(Constants.LAYER_GROUP_ENEMY));
        foes.RemoveAll(static foe => battleManager.units.collider2D2Unit.GetValueOrDefault(foe) is not { dead: false });
        if (isForced == foes.Count > 0) return;
        isForced = !isForced;
        if (isForced) Swing(foes[0].Bounds.Min.Y + foes[0].Bounds.Max.Y < 2 * Owner.Position.Y ? Wide : -Wide, OpenSeconds);
        else Swing(0, ShutSeconds);
    }

    void Swing(float angle, float seconds)
    {
        swing.Kill();
        swing = bar.DOValue(bar.LocalAngle, angle, seconds, value => bar.LocalAngle = value).Ease(Ease.OutBack);
    }
}
