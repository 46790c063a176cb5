using Engine.Input;

namespace Game.Tests.FrameWork;

public sealed class ButtonTests : IDisposable
{
    const string Path = "Assets/Button.prefab";

    static readonly Vector2 Middle = new(540, 960);

    readonly Stage stage = new Stage().Template(Path, """
        <Object rect="center 0 0 300 100"><MButton allowLongPress="true" longPressLoop="true"/><Object key="face" rect="stretch"/></Object>
        """).Open();

    readonly MButton button;
    readonly List<string> heard = [];

    public ButtonTests()
    {
        SceneObject obj = PoolManager.Get(Path, EPoolType.Main)!;
        obj.SetParent(UIRoot.Instance.transNormal.Owner, false);
        button = obj.Get<MButton>()!;
        button.Clicked = () => heard.Add("click");
        button.onLongPress = () => heard.Add("long");
        button.onTouchEnd = () => heard.Add("end");
        stage.Host.Run(0.1);
    }

    public void Dispose() => stage.Dispose();

    [Fact]
    public void A_short_press_clicks_and_a_long_one_repeats_until_it_ends()
    {
        Press(0.1);
        Press(1);
        Press(0.1);
        Assert.Equal("end click long long end end click", string.Join(' ', heard));
    }

    [Fact]
    public void It_shrinks_under_the_finger_and_grows_back()
    {
        Device.PointerDown(0, Middle);
        stage.Host.Run(0.3);
        Assert.Equal(button.touchScale, button.childRoot!.LocalScale);
        Device.PointerUp(0, Middle);
        stage.Host.Run(0.3);
        Assert.Equal(Vector2.One, button.childRoot.LocalScale);
    }

    [Theory]
    [InlineData(0.1, "end")]
    [InlineData(0.5, "long end")]
    public void Hidden_under_the_finger_it_lets_go_and_works_again(double held, string expected)
    {
        Device.PointerDown(0, Middle);
        stage.Host.Run(held);
        button.Owner.SetActive(false);
        stage.Host.Run(0.1);
        Device.PointerUp(0, Middle);
        stage.Host.Run(0.1);
        button.Owner.SetActive(true);
        stage.Host.Run(1);
        Assert.Equal(expected, string.Join(' ', heard));
        Assert.Equal(Vector2.One, button.childRoot!.LocalScale);
        Press(0.1);
        Assert.Equal(expected + " end click", string.Join(' ', heard));
    }

    void Press(double seconds)
    {
        Device.PointerDown(0, Middle);
        stage.Host.Run(seconds);
        Device.PointerUp(0, Middle);
        stage.Host.Run(0.1);
    }
}
