namespace GamePlay.Battle;

// A crowd has rows: whoever stands behind others is in their shade, and drawn behind them.
public partial class EnemyCharState
{
    /// <summary>The distance to the side within which others hide an enemy.</summary>
    const float RowDepth = 1.5f;

    /// <summary>How much nearer to the hero than another one an enemy has to be to hide him.</summary>
    const float RowStep = 0.2f;

    /// <summary>The part of the way to an enemy's new light that is done with each decision: eyes need a moment to follow.</summary>
    const float ShadeStep = 0.6f;

    static readonly Color Shade = new(0.55f, 0.58f, 0.74f, 1);

    void ShowRow()
    {
        if (enemyType != EEnemyType.Normal || spineAnim is not { } body) return;
        bool isBehind = player != null && IsBehindOthers(player.GetPosition());
        body.Color = Color.Lerp(body.Color, (isBehind ? Shade : Color.White).WithAlpha(body.Alpha), ShadeStep);
        body.Order = isBehind ? -1 : 0;
    }

    bool IsBehindOthers(Vector2 hero)
    {
        Vector2 own = GetPosition();
        float way = MathF.Abs(hero.X - own.X);
        foreach (UnitState unit in BattleManager.units.units.Values)
        {
            if (unit == this || unit is not EnemyCharState { dead: false } other) continue;
            Vector2 place = other.GetPosition();
            if (MathF.Abs(place.Y - own.Y) > SameFloor || MathF.Abs(place.X - own.X) > RowDepth || place.X > hero.X != own.X > hero.X) continue;
            if (MathF.Abs(hero.X - place.X) < way - RowStep) return true;
        }
        return false;
    }
}
