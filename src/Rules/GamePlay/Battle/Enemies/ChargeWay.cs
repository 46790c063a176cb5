using Engine.Animation;
using Engine.Drawing;
using Engine.Paths;
using Engine.Physics;
using Engine.Tweens;

namespace GamePlay.Battle;

/// <summary>The strip on the floor that shows where a boss is about to charge or dash. It fills until he does.</summary>
sealed class ChargeWay
{
    /// <summary>The distance behind the boss at which the strip begins.</summary>
    const float Behind = 0.75f;

    const float Height = 0.42f;

    readonly CharState boss;
    readonly SceneObject? root;
    readonly SpriteRenderer? goWay, goFill;
    BattleTweener? fill;

    public ChargeWay(CharState boss)
    {
        this.boss = boss;
        root = boss.refCollector?.GetObj<SceneObject>("goChargeWay");
        ReferenceCollector? parts = root?.Get<ReferenceCollector>();
        goWay = parts?.GetComp<SpriteRenderer>("goWay");
        goFill = parts?.GetComp<SpriteRenderer>("goFill");
        Hide();
    }

    public void Hide()
    {
        fill?.Destroy();
        fill = null;
        if (root == null) return;
        root.SetParent(boss.prefab, false);
        root.ResetPlace();
        root.SetActive(false);
    }

    /// <param name="side">Where the boss goes.</param>
    /// <param name="distance">How far, if nothing stops him.</param>
    /// <param name="reach">How far he hits ahead of himself.</param>
    /// <param name="seconds">Until he sets out.</param>
    public void Show(EFaceSide side, float distance, float reach, float seconds)
    {
        if (root == null || goWay == null || goFill == null) return;
        Hide();
        root.SetParent(BattleRoot.GetLayer(BattleRoot.BehindHero));
        root.LocalScale = Vector2.One;
        root.SetActive(true);
        Tween.Kill(goWay);
        Tween.Kill(goFill);
        goWay.Alpha = goFill.Alpha = 1;
        float sign = side == EFaceSide.Right ? 1 : -1, length = FreeWidth(side, distance + reach) + Behind;
        Lay(goWay, length);
        fill = BattleTimerMgr.StartTweener(0, 1, seconds - 0.1f, share => Lay(goFill, MathF.Max(length * share, Height)), () =>
        {
            fill = null;
            Tween.Fade(goWay, 0, 0.3f).Delay(0.1f);
            Tween.Fade(goFill, 0, 0.3f).Delay(0.1f);
        }, Ease.Linear);

        void Lay(SpriteRenderer strip, float length)
        {
            strip.Size = new(length, Height);
            strip.Owner.LocalPosition = new(sign * (length / 2 - Behind), 0);
        }
    }

    /// <summary>The way up to the next locked door or the end of the road.</summary>
    float FreeWidth(EFaceSide side, float width)
    {
        Vector2 from = boss.GetPosition(), dir = side == EFaceSide.Right ? Vector2.UnitX : -Vector2.UnitX;
        bool isBlocked = Space.Cast(from, dir, 100, out RayHit hit, Layers.Mask(Constants.LAYER_GROUP_BLOCK_TO_ENEMY));
        if (isBlocked && hit.Collider.Get<MapBlockTag>()?.door is { IsUnlock: false }) width = MathF.Min(width, hit.Distance);
        (Directions? tile, Cell cell) = boss.GetFeetTile();
        Directions wanted = side == EFaceSide.Right ? Directions.Right : Directions.Left;
        while (tile is { } ways && MathF.Abs(boss.GetTileCenterWorld(cell).X - from.X) is var reached && reached < width)
        {
            (Directions? next, Cell nextCell) = boss.GetDirTile(cell, side == EFaceSide.Right ? EDir.Right : EDir.Left);
            if (next == null || !ways.HasFlag(wanted)) return reached;
            (tile, cell) = (next, nextCell);
        }
        return width;
    }
}
