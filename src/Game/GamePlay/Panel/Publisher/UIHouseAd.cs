using System.Globalization;
using Engine.Input;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>An advert: a picture of the game for some seconds. Closed before, it wasn't watched.</summary>
public sealed class UIHouseAd : UIPublisherPanel
{
    const float Seconds = 5;

    [Child] Text txtCount = null!, txtBack = null!;
    [Child] MButton btnClose = null!, btnPicture = null!;
    [Child] SceneObject imgPicture = null!;
    float left;

    public override string PrefabPath => "Sdk/UIHouseAd";
    public override int SortingOrder => 20020;

    public override void Awake()
    {
        BindClick(btnClose, () => Answer(false));
    }

    /// <summary>Takes what to call when the player touches the picture.</summary>
    public override void OnOpen(object[] args)
    {
        base.OnOpen(args);
        BindClick(btnPicture, (Action)args[0]);
        Cover(imgPicture);
        left = Seconds;
        ShowCount();
    }

    public override void Update(float elapseSeconds)
    {
        left -= elapseSeconds;
        if (left <= 0) Answer(true);
        else ShowCount();
    }

    /// <summary>Whoever has asked for the video with Enter and presses it again wants his reward, not to leave it.</summary>
    public override bool OnKey(Key key) => key != Key.Enter && base.OnKey(key);

    void ShowCount()
    {
        txtCount.Content = MathF.Ceiling(left).ToString(CultureInfo.InvariantCulture);
        txtBack.Content = Utils.FormatLanguage("HouseAd", txtCount.Content);
    }

    /// <summary>Makes the picture so large that it fills a screen of any shape.</summary>
    static void Cover(SceneObject picture)
    {
        Vector2 size = picture.Get<UIRect>()!.Size;
        picture.LocalScale = new Vector2(MathF.Max(Screen.Width / size.X, Screen.Height / size.Y));
    }
}
