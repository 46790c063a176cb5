using Engine.Drawing;
using Engine.UI;
using GamePlay.Battle;

namespace GamePlay.Panel;

/// <summary>A part of the screen that lies over the picture of a fight. It and the signs on the map give way to each other.</summary>
/// <param name="kind">What the part tells. That decides who gives way.</param>
/// <param name="rect">The part.</param>
/// <param name="isRow">The part is a row that may be nearly empty: only what stands in it takes room.</param>
sealed class ScreenSign(ESign kind, UIRect rect, bool isRow = false) : ISign
{
    static BattleManager Battle => BattleManager.Instance;

    public ESign Kind => kind;
    public SceneObject Picture => rect.Owner;
    public bool IsGone => !rect.Exists();

    public Vector4 Bounds
    {
        get
        {
            if (!rect.Owner.IsActive) return default;
            if (!isRow) return Area.At(MiddleOf(rect), SizeOf(rect));
            Vector4 area = default;
            for (int i = 0; i < rect.Owner.Children.Count; i++)
                if (rect.Owner.Children[i] is { IsOn: true, Rect: { } one } && IsInRow(one)) area = Area.Around(area, Area.At(MiddleOf(one), SizeOf(one)));
            return area;
        }
    }

    /// <summary>Whether it lies on a hero or on his bar.</summary>
    public bool Hides(PlayerCharState hero) => Area.Meet(Bounds, hero.Bounds) || Area.Meet(Bounds, hero.hpBar?.Bounds ?? default);

    /// <summary>From now on it counts as long as it shows.</summary>
    public void Add() => Battle.data.signs.Add(this);

    /// <summary>The free place nearest to where it belongs; null when there is none.</summary>
    /// <param name="space">All places are in this object's own space.</param>
    /// <param name="home">Where it belongs.</param>
    /// <param name="min">The lower left corner of where it may be.</param>
    /// <param name="max">The upper right one.</param>
    public Vector2? Find(SceneObject space, Vector2 home, Vector2 min, Vector2 max) => Place(Battle.data.signs.Find, space, home, min, max);

    /// <summary>Where it is next on its way to that place: see <see cref="Signs.Move"/>.</summary>
    public Vector2 Move(SceneObject space, Vector2 home, Vector2 min, Vector2 max) =>
        Place(static (sign, now, there, size, reach) => Battle.data.signs.Move(sign, now, there, size, reach), space, home, min, max)!.Value;

    Vector2? Place(Func<ISign, Vector2, Vector2, Vector2, Vector4, Vector2?> choose, SceneObject space, Vector2 home, Vector2 min, Vector2 max)
    {
        Vector2 now = MiddleOf(rect), toMiddle = now - ToMap(rect.Owner.Position);
        Vector2 low = ToMap(space.FromLocal(min)) + toMiddle, high = ToMap(space.FromLocal(max)) + toMiddle;
        if (choose(this, now, ToMap(space.FromLocal(home)) + toMiddle, SizeOf(rect), new(low, high.X, high.Y)) is not { } free) return null;
        return space.ToLocal(FromMap(free - toMiddle));
    }

    /// <summary>Whether something stands in the row already: what still flies there is higher or lower.</summary>
    bool IsInRow(UIRect one) => MathF.Abs(one.Owner.LocalPosition.Y - (rect.Min.Y + rect.Max.Y) / 2) < 1;

    static Vector2 MiddleOf(UIRect rect) => ToMap(rect.Owner.FromLocal((rect.Min + rect.Max) / 2));

    /// <summary>How large a part is in units of the map, however it is turned.</summary>
    static Vector2 SizeOf(UIRect rect) => ToMap(rect.Size * rect.Owner.WorldScale) - ToMap(Vector2.Zero);

    /// <summary>The place of the map that lies below one in the screens' world.</summary>
    public static Vector2 ToMap(Vector2 place) => Battle.sceneCamera.ScreenToWorld(UIRoot.Instance.uiCamera.WorldToScreen(place));
    public static Vector2 FromMap(Vector2 place) => UIRoot.Instance.uiCamera.ScreenToWorld(Battle.sceneCamera.WorldToScreen(place));

    /// <summary>Where a thing is shown that the hero has found: as high as he is, in the middle of what lies around him.</summary>
    public static Vector2 OfFind(PlayerCharState hero) =>
        FromMap(new(CameraFollow2D.ViewCenter.X, hero.GetSpinePoint(Constants.BATTLE_POINT_MIDDLE_KEY)!.Position.Y));
}
