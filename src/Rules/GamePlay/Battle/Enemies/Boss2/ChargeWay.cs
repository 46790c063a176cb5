using Engine.Animation;
using Engine.Drawing;
using Engine.Paths;
using Engine.Physics;
using Engine.Tweens;

namespace GamePlay.Battle;

/// <summary>The strip on the floor that shows where a charge will go, and fills until it begins.</summary>
sealed class ChargeWay
{
    const float Height = 0.42f, Overhang = 1.5f;

    readonly CharState boss;
    readonly SceneObject? root;
    readonly SpriteRenderer? goWay, goFill;
    readonly SceneObject? goMask;
    BattleTweener? fill;

    public ChargeWay(CharState boss)
    {
        this.boss = boss;
        root = boss.refCollector?.GetObj<SceneObject>("goChargeWay");
        ReferenceCollector? parts = root?.Get<ReferenceCollector>();
        goWay = parts?.GetComp<SpriteRenderer>("goWay");
        goFill = parts?.GetComp<SpriteRenderer>("goFill");
        goMask = parts?.GetObj<SceneObject>("goMask");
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

    /// <param name="side">Where the charge goes.</param>
    /// <param name="distance">How far, if nothing stops it.</param>
    /// <param name="seconds">Until it begins.</param>
    public void Show(EFaceSide side, float distance, float seconds)
    {
        if (root == null || goWay == null || goFill == null) return;
        root.SetParent(BattleRoot.GetLayer(EBattleLayer.Enemy3));
        root.LocalScale = Vector2.One;
        root.SetActive(true);
        float sign = side == EFaceSide.Right ? 1 : -1, width = FreeWidth(side, distance);
        goWay.Size = new(width + Overhang, Height);
        goWay.Owner.LocalPosition = new(sign * width / 2, 0);
        if (goMask != null) goMask.LocalPosition = new(-0.88f * sign, 0);
        goWay.Alpha = goFill.Alpha = 1;
        fill = BattleTimerMgr.StartTweener(0, 1, seconds - 0.1f, share =>
        {
            float length = (width + Overhang - 0.62f) * share + Overhang;
            goFill.Size = new(length, Height);
            goFill.Owner.LocalPosition = new(sign * (length - 1.4f) / 2, 0);
        }, () =>
        {
            fill = null;
            Tween.Fade(goWay, 0, 0.3f).Delay(0.1f);
            Tween.Fade(goFill, 0, 0.3f).Delay(0.1f);
        }, Ease.Linear);
    }

    /// <summary>The way up to the next locked door or the end of the road.</summary>
    float FreeWidth(EFaceSide side, float width)
    {
        Vector2 from = boss.GetPosition(), dir = side == EFaceSide.Right ? Vector2.UnitX : -Vector2.UnitX;
        bool isBlocked = Space.Cast(from, dir, 100, out RayHit hit, Layers.Mask(Constants.LAYER_GROUP_BLOCK_TO_ENEMY));
        if (isBlocked && hit.Collider.Get<MapBlockTag>()?.door is { IsUnlock: false }) width = MathF.Min(width, hit.Distance);
        (Directions? tile, Cell cell) = boss.GetFeetTile();
        Directions wanted = side == EFaceSide.Right ? Directions.Right : Directions.Left;
        for (int left = (int)(width / boss.roadDirTileMap.CellSize) + 9; left > 0 && tile != null; left--)
        {
            (Directions? next, Cell nextCell) = boss.GetDirTile(cell, side == EFaceSide.Right ? EDir.Right : EDir.Left);
            if (next == null || !tile.Value.HasFlag(wanted)) return MathF.Min(width, MathF.Abs(boss.GetTileCenterWorld(cell).X - from.X));
            (tile, cell) = (next, nextCell);
        }
        return width;
    }
}
