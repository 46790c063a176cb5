namespace GamePlay.Battle;

/// <summary>Keeps the battle's camera on the hero and inside the map.</summary>
public sealed class CameraFollow2D : Component
{
    [Engine.Templates.NotInTemplate] public SceneObject? target;
    public float smoothTime = 0.3f;
    public float smoothTimeScale = 1;

    /// <summary>Where the camera's middle may be.</summary>
    public static Vector2 minBounds { get; private set; }
    public static Vector2 maxBounds { get; private set; }

    public Vector2 offset;
    public float CurScale { get; private set; } = 1;

    /// <summary>Half the width that is seen, in units.</summary>
    public static float HalfWidth { get; private set; }
    public static float HalfHeight { get; private set; }

    /// <summary>The map starts and tells its rectangle.</summary>
    public void SetBounds(Vector2 minBounds, Vector2 maxBounds) => throw new NotImplementedException();
    public void Zoom(bool zoomIn) => throw new NotImplementedException();
    public void SetPosition(Vector2 pos) => throw new NotImplementedException();
    public static Vector2 FixScreenCenterInBounds(Vector2 screenCenter) => throw new NotImplementedException();
    public void ChangeTarget(SceneObject target, float smoothTimeScale) => throw new NotImplementedException();
    public void ResetTarget() => throw new NotImplementedException();

    /// <summary>Pans to a point; following goes on afterwards unless <paramref name="stay"/>.</summary>
    public void Move(Vector2 toPos, float duration, Action? callback = null, bool stay = false) => throw new NotImplementedException();
    public void ExitBattle() => throw new NotImplementedException();
}
