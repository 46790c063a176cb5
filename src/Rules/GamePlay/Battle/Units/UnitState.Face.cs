namespace GamePlay.Battle;

// Where a unit looks.
public abstract partial class UnitState
{
    /// <summary>The distance to the side below which a way leads straight up or down.</summary>
    const float Upright = 0.02f;

    /// <summary>The least seconds for which a unit looks to one side. Somebody who runs to and fro before it would make it flicker.</summary>
    const float Glance = 0.4f;

    /// <summary>When the unit turned round last, in battle seconds.</summary>
    float turnedAt = float.NegativeInfinity;

    /// <summary>Turns the unit to a side. Everybody is drawn facing left.</summary>
    public virtual void SetFaceSide(EFaceSide faceSide)
    {
        if (!controlState.canPlay) return;
        this.faceSide = faceSide;
        float scale = faceSide == EFaceSide.Right ? -1 : 1;
        if (spineAnim != null) spineAnim.ScaleX = scale;
        else if (transAnimator != null) transAnimator.LocalScale = new(scale, 1);
    }

    /// <summary>Turns to where a way leads; one straight up or down turns nobody.</summary>
    /// <param name="way">How far it leads to the right.</param>
    /// <param name="upright">The distance to the side below which a way leads straight up or down.</param>
    public void TurnTo(float way, float upright = Upright)
    {
        if (MathF.Abs(way) <= upright) return;
        EFaceSide before = faceSide;
        SetFaceSide(way > 0 ? EFaceSide.Right : EFaceSide.Left);
        if (faceSide != before) turnedAt = BattleManager.data.totalTime;
    }

    /// <summary>Turns to a place.</summary>
    /// <param name="place">Where somebody or something is.</param>
    /// <param name="upright">The distance to the side below which a place is straight above or below.</param>
    public void TurnTo(Vector2 place, float upright = Upright) => TurnTo(place.X - GetPosition().X, upright);

    /// <summary>Turns to where a way leads, once the unit has looked to the other side for a moment.</summary>
    public void Look(float way)
    {
        if (CanLook(way)) TurnTo(way);
    }

    /// <summary>Whether the unit looks to where a way leads, or may turn there: it has looked to the other side for a moment.</summary>
    public bool CanLook(float way) =>
        MathF.Abs(way) <= Upright || way > 0 == (faceSide == EFaceSide.Right) || BattleManager.data.totalTime - turnedAt >= Glance;
}
