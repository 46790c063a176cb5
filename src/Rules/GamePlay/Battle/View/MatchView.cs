namespace GamePlay.Battle;

/// <summary>
/// Lowers the camera of a match while an opponent stands so far below the hero that stick and buttons would lie on him. In a wide window
/// there is room between them.
/// </summary>
sealed class MatchView
{
    /// <summary>The height that the controls take from the picture's lower edge.</summary>
    const float Controls = 5.5f;

    /// <summary>The height from an opponent's feet to over his name.</summary>
    const float Height = 5.5f;

    /// <summary>Units a second with which the camera sinks and rises.</summary>
    const float Speed = 5;

    /// <summary>Seconds until the camera rises again: whoever is at the edge of the picture may come back.</summary>
    const float Stay = 1.5f;

    float lowered, sinceLowered;

    public void Follow(CameraFollow2D camera, PlayerCharState hero, IEnumerable<UnitState> fighters, float seconds)
    {
        float missing = CameraFollow2D.PictureHalfWidth < CameraFollow2D.HalfHeight ? FindMissing(CameraFollow2D.ViewCenter.X, hero, fighters) : 0;
        sinceLowered = missing >= lowered ? 0 : sinceLowered + seconds;
        if (sinceLowered < Stay) missing = MathF.Max(missing, lowered);
        lowered += Math.Clamp(missing - lowered, -Speed * seconds, Speed * seconds);
        camera.offset = new(0, -lowered);
    }

    /// <summary>How much lower the camera has to be, with whoever is upstairs still in sight.</summary>
    float FindMissing(float middle, PlayerCharState hero, IEnumerable<UnitState> fighters)
    {
        float missing = 0, free = float.MaxValue, half = CameraFollow2D.HalfHeight;
        foreach (UnitState one in fighters)
        {
            Vector2 place = one.GetPosition();
            float rise = place.Y - hero.GetPosition().Y;
            if (one.dead || MathF.Abs(place.X - middle) > CameraFollow2D.HalfWidth || MathF.Abs(rise) > half) continue;
            missing = MathF.Max(missing, Controls - half - rise);
            if (rise + Height < half) free = MathF.Min(free, half - Height - rise);
        }
        return MathF.Min(missing, free);
    }
}
