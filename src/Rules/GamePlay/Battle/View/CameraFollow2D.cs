using Engine.Drawing;
using Engine.Templates;
using Engine.Tweens;

namespace GamePlay.Battle;

/// <summary>
/// Keeps the battle's camera on the hero and inside the map. Runs in real time, also while the battle is paused. The rules ask for the
/// view: what the screen alone shows around the hero. The picture in a wide window shows more and stops earlier at the map's ends, but
/// the view stays the same, and so does the battle.
/// </summary>
public sealed class CameraFollow2D : Component
{
    const float ZOOM_ONCE = 0.5f;
    const float ZOOM_MAX = 3.7f;
    const float ZOOM_MIN = 0.2f;

    /// <summary>How much more than the scene's camera is set to a battle shows, as a factor.</summary>
    const float StartScale = 1.1f;

    /// <summary>The distance from the picture's edge at which the hero stays at least: the camera follows him with a delay.</summary>
    const float HeroMargin = 4;

    [NotInTemplate] public SceneObject? target;
    public float smoothTime = 0.3f;
    public float smoothTimeScale = 1;
    public Vector2 offset;

    /// <summary>How far the picture may rise over the map's upper end, where controls would hide the hero's bars. The view stays in the map.</summary>
    [NotInTemplate] public float headroom;

    Camera camera = null!;
    Vector2 _currentVelocity, pictureVelocity;
    Vector2 _initialPosition;
    float originOrthographicSize;
    float scale = 1;

    /// <summary>The map's rectangle.</summary>
    public Vector2 originMinBounds { get; private set; }
    public Vector2 originMaxBounds { get; private set; }

    /// <summary>The middle of the view.</summary>
    public static Vector2 ViewCenter { get; private set; }

    /// <summary>Where the middle of the view may be, so that nothing outside the map shows.</summary>
    public static Vector2 minBounds { get; private set; }
    public static Vector2 maxBounds { get; private set; }

    public float CurScale { get; private set; } = 1;

    /// <summary>Half the view's width, in units.</summary>
    public static float HalfWidth { get; private set; }
    public static float HalfHeight { get; private set; }

    /// <summary>Half the width that the player sees: the picture is as wide as the window.</summary>
    public static float PictureHalfWidth => HalfWidth * Screen.Window.X / Screen.Width;

    static Vector2 ViewSize => 2 * new Vector2(HalfWidth, HalfHeight);

    /// <summary>A point as near as the view's middle can come to it.</summary>
    public static Vector2 FixScreenCenterInBounds(Vector2 screenCenter) => Vector2.Min(Vector2.Max(screenCenter, minBounds), maxBounds);

    /// <summary>A place in the view, from 0 to 1, from the lower left.</summary>
    public static Vector2 WorldToView(Vector2 place) => (place - ViewCenter) / ViewSize + new Vector2(0.5f);
    public static Vector2 ViewToWorld(Vector2 place) => ViewCenter + (place - new Vector2(0.5f)) * ViewSize;

    /// <summary>Takes the map's rectangle, and starts with the usual view.</summary>
    public void SetBounds(Vector2 minBounds, Vector2 maxBounds)
    {
        originOrthographicSize = camera.Size;
        (originMinBounds, originMaxBounds) = (minBounds, maxBounds);
        scale = StartScale;
        ViewCenter = Owner.Position;
        Show(StartScale);
    }

    public void Zoom(bool zoomIn)
    {
        scale = Math.Clamp(zoomIn ? scale - ZOOM_ONCE : scale + ZOOM_ONCE, ZOOM_MIN, ZOOM_MAX);
        Tween.Kill(camera);
        camera.DOValue(CurScale, scale, 1, value =>
        {
            Show(value);
            RefreshPosition(false);
        });
    }

    public void SetPosition(Vector2 pos) => (ViewCenter, Owner.Position) = (FixScreenCenterInBounds(pos), FixPictureInBounds(pos));

    public void ChangeTarget(SceneObject target, float smoothTimeScale)
    {
        this.target = target;
        this.smoothTimeScale = smoothTimeScale;
    }

    public void ResetTarget()
    {
        if (BattleManager.Instance.units.GetPlayerChar() is { } player) ChangeTarget(player.prefab, 1);
    }

    /// <summary>Pans to a point; following goes on afterwards unless <paramref name="stay"/>.</summary>
    public void Move(Vector2 toPos, float duration, Action? callback = null, bool stay = false)
    {
        Enabled = false;
        Vector2 view = ViewCenter, picture = Owner.Position, toPicture = FixPictureInBounds(toPos);
        Tween.Value(Owner, 0, 1, duration, way =>
        {
            ViewCenter = Vector2.Lerp(view, toPos, way);
            Owner.Position = Vector2.Lerp(picture, toPicture, way);
        }).OnComplete(() =>
        {
            if (!stay) Enabled = true;
            callback?.Invoke();
        });
    }

    public void ExitBattle()
    {
        Tween.Kill(camera);
        Tween.Kill(Owner);
        Enabled = true;
        target = null;
        ViewCenter = Owner.Position = _initialPosition;
        camera.Size = originOrthographicSize;
        scale = CurScale = 1;
        headroom = 0;
    }

    protected override void OnCreated()
    {
        camera = Get<Camera>()!;
        _initialPosition = Owner.Position;
        originOrthographicSize = camera.Size;
    }

    protected override void OnFrame() => RefreshPosition(true);

    void RefreshPosition(bool smooth)
    {
        if (!target.Exists()) return;
        Vector2 shown = target.Position + offset;
        float delay = smoothTime * smoothTimeScale;
        if (BattleManager.Instance?.units?.GetPlayerChar() is { } hero)
        {
            Vector2 place = hero.GetPosition() + offset, reach = Vector2.Max(new Vector2(HalfWidth, HalfHeight) - new Vector2(HeroMargin), Vector2.Zero);
            Vector2 near = Vector2.Clamp(shown, place - reach, place + reach);
            // As slowly as it looks at something else it would lose a hero who runs away from that.
            if (near != shown) delay = MathF.Min(delay, smoothTime);
            shown = near;
        }
        if (!smooth)
        {
            SetPosition(shown);
            return;
        }
        ViewCenter = SmoothDamp(ViewCenter, FixScreenCenterInBounds(shown), ref _currentVelocity, delay, Time.Delta);
        Owner.Position = SmoothDamp(Owner.Position, FixPictureInBounds(shown), ref pictureVelocity, delay, Time.Delta);
    }

    /// <summary>Keeps the picture's middle within the map and its headroom. A map that is narrower than the picture stands in the middle of it.</summary>
    Vector2 FixPictureInBounds(Vector2 center)
    {
        float min = originMinBounds.X + PictureHalfWidth, max = originMaxBounds.X - PictureHalfWidth;
        return new(min < max ? Math.Clamp(center.X, min, max) : (min + max) / 2, MathF.Min(MathF.Max(center.Y, minBounds.Y), maxBounds.Y + headroom));
    }

    void Show(float value)
    {
        CurScale = value;
        camera.Size = originOrthographicSize * value;
        Vector2 half = new(camera.Size * camera.Aspect, camera.Size);
        minBounds = originMinBounds + half;
        maxBounds = originMaxBounds - half;
        (HalfWidth, HalfHeight) = (half.X, half.Y);
    }

    /// <summary>The next step towards a goal, as by a spring without any swing, whatever the length of the frame.</summary>
    static Vector2 SmoothDamp(Vector2 from, Vector2 to, ref Vector2 velocity, float seconds, float deltaTime)
    {
        if (deltaTime <= 0) return from;
        float omega = 2 / MathF.Max(0.0001f, seconds);
        float decay = MathF.Exp(-omega * deltaTime);
        Vector2 distance = from - to;
        Vector2 pull = (velocity + omega * distance) * deltaTime;
        velocity = (velocity - omega * pull) * decay;
        return to + (distance + pull) * decay;
    }
}
