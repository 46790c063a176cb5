using Engine.Drawing;
using Engine.UI;

namespace FrameWork;

/// <summary>The root of all screens: their canvas with its layers and camera, and two small stages whose pictures screens show.</summary>
public sealed class UIRoot : SingletonMono<UIRoot>
{
    /// <summary>The width by height from which on a screen is wide: the canvas then keeps its height, and not its width.</summary>
    const float WideScreen = 0.6f;

    public UIRect transCanvas = null!;
    public Canvas canvasRoot = null!;
    public CanvasScaler canvasScaler = null!;
    public UIRect transBottom = null!;
    public UIRect transNormal = null!;
    public UIRect transTop = null!;
    public Camera uiCamera = null!;
    public SceneObject extShow = null!;
    public SceneObject charShow = null!;

    Texture? _extRT;
    Texture? _charRT;

    /// <summary>The canvas in its own units.</summary>
    public static float Width { get; private set; }
    public static float Height { get; private set; }

    /// <summary>Canvas units for a logical pixel.</summary>
    public static float ScaleWidth { get; private set; }
    public static float ScaleHeight { get; private set; }

    /// <summary>World units for a canvas unit.</summary>
    public static float WorldScale { get; private set; }

    /// <summary>The canvas against the size that it was drawn for.</summary>
    public static float ScalerX { get; private set; }
    public static float ScalerY { get; private set; }

    /// <summary>How far the layers stand off the canvas's middle to keep clear of what the device covers: a desktop covers nothing.</summary>
    public const float AdaptDist = 0;

    /// <summary>The picture of the weapon stage, made when it is first asked for.</summary>
    public Texture extRT => _extRT ??= Film(extShow, 916, 606);

    /// <summary>The picture of the character stage.</summary>
    public Texture charRT => _charRT ??= Film(charShow, 920, 689);

    public UIRect GetUIGroupTrans(EUIGroupType type) => type switch
    {
        EUIGroupType.Bottom or EUIGroupType.MainBottom => transBottom,
        EUIGroupType.Top or EUIGroupType.Guide => transTop,
        _ => transNormal,
    };

    public void ReleaseExtRT() => Release(extShow, ref _extRT);
    public void ReleaseCharRT() => Release(charShow, ref _charRT);

    protected override void OnCreated()
    {
        base.OnCreated();
        // Beside the maps of the battles.
        Owner.Position = new(-100, 0);
        Owner.Persist();
        if (Screen.Width / (float)Screen.Height >= WideScreen) canvasScaler.Match = 1;
        foreach (SceneObject stage in (SceneObject[])[extShow, charShow])
        {
            stage.Persist();
            Film(stage, null);
        }
    }

    protected override void OnStarted()
    {
        Width = transCanvas.Width;
        Height = transCanvas.Height;
        ScaleWidth = Width / Screen.Width;
        ScaleHeight = Height / Screen.Height;
        WorldScale = transCanvas.Owner.LocalScale.X;
        ScalerX = Width / canvasScaler.Reference.X;
        ScalerY = Height / canvasScaler.Reference.Y;
    }

    static Texture Film(SceneObject stage, int width, int height)
    {
        Texture picture = new(width, height);
        Film(stage, picture);
        return picture;
    }

    static void Release(SceneObject stage, ref Texture? picture)
    {
        if (picture == null) return;
        Film(stage, null);
        picture.Release();
        picture = null;
    }

    /// <summary>Nobody stands on a stage that isn't filmed.</summary>
    static void Film(SceneObject stage, Texture? picture)
    {
        foreach (SceneObject thing in stage.Children) thing.SetActive(picture != null);
        if (stage.Get<Camera>() is not { } camera) return;
        camera.Target = picture;
        camera.Enabled = picture != null;
    }
}
