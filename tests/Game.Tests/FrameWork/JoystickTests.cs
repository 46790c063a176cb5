using Engine.Input;
using Engine.Templates;

namespace Game.Tests.FrameWork;

public sealed class JoystickTests : IDisposable
{
    const string Path = "Assets/Stick.prefab";

    // The base is 200 wide with a padding of 10: the knob goes 90 far.
    readonly Stage stage = new Stage().Template(Path, """
        <Object rect="stretch"><HitArea/>
          <Joystick transArea="#root" transBG="#base" transThumb="#knob" transDir="#arrow" imgDir="#arrow" defaultShow="true"/>
          <Object key="base" rect="center 0 -600 200 200">
            <Object key="knob" rect="center 0 0 60 60"/>
            <Object key="arrow" rect="center 0 0 60 60"><Image/></Object>
          </Object>
        </Object>
        """).Open();

    readonly Joystick stick;
    (float X, float Y) reported;
    int ends;

    public JoystickTests()
    {
        ResourceManager.Instance.LoadAsset<Template>(Path);
        SceneObject obj = PoolManager.Get(Path, EPoolType.Main)!;
        obj.SetParent(UIRoot.Instance.transNormal.Owner, false);
        stick = obj.Get<Joystick>()!;
        stick.onMove = (x, y) => reported = (x, y);
        stick.onEndMove = () => ends++;
        stage.Host.Run(0.1);
    }

    public void Dispose() => stage.Dispose();

    [Theory]
    [InlineData(0, 45, 0, 0.5f, 0)]
    [InlineData(270, 0, 1, 0, -90)]
    [InlineData(-270, 0, -1, 0, 90)]
    [InlineData(0, -270, 0, -1, -180)]
    public void The_knob_follows_the_finger_as_far_as_it_can(float x, float y, float right, float up, float angle)
    {
        Vector2 start = new(500, 500);
        Device.PointerDown(0, start);
        stage.Host.Frame();
        // A quick pull is one move.
        Device.PointerMove(0, start + new Vector2(x, y));
        stage.Host.Run(0.05);
        Assert.Equal((right, up), (MathF.Round(reported.X, 2), MathF.Round(reported.Y, 2)));
        Assert.Equal(angle, MathF.Round(stick.transDir.Owner.LocalAngle));

        stick.Owner.SetActive(false);
        reported = default;
        stick.Owner.SetActive(true);
        Device.PointerUp(0, start);
        stage.Host.Run(0.05);
        Assert.Equal((default, Vector2.Zero, 0, false), (reported, stick.transThumb.Owner.LocalPosition, stick.imgDir.Alpha, stick.transBG.Owner.IsOn));
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void Held_keys_push_it_all_the_way()
    {
        Device.KeyDown(Key.D);
        Device.KeyDown(Key.W);
        stage.Host.Run(0.05);
        Assert.Equal((0.71f, 0.71f), (MathF.Round(reported.X, 2), MathF.Round(reported.Y, 2)));
        Device.KeyUp(Key.D);
        Device.KeyUp(Key.W);
        stage.Host.Run(0.05);
        Assert.Equal(1, ends);
    }

    /// <summary>The other thumb rests on the screen and slides a little.</summary>
    [Fact]
    public void It_follows_the_finger_that_took_it()
    {
        Vector2 first = new(300, 500), second = new(800, 600), pull = new(270, 0), slide = new(0, 30);
        Device.PointerDown(0, first);
        Device.PointerMove(0, first + pull);
        stage.Host.Run(0.05);
        Device.PointerDown(1, second);
        Device.PointerMove(1, second + slide);
        stage.Host.Frame();
        Device.PointerMove(0, first + pull + Vector2.One);
        stage.Host.Run(0.05);
        Device.PointerUp(1, second + slide);
        stage.Host.Run(0.05);
        Assert.Equal(((1, 0), 0, true), ((MathF.Round(reported.X), MathF.Round(reported.Y)), ends, stick.transBG.Owner.IsOn));
        Device.PointerUp(0, first + pull);
        stage.Host.Run(0.05);
        Assert.Equal((1, false), (ends, stick.transBG.Owner.IsOn));
    }

    [Fact]
    public void The_mouse_steers_on_when_the_keys_are_let_go()
    {
        Device.KeyDown(Key.D);
        stage.Host.Run(0.05);
        Device.PointerDown(0, new(500, 500));
        Device.PointerMove(0, new(200, 500));
        stage.Host.Run(0.05);
        Assert.Equal((1, 0), reported);
        Device.KeyUp(Key.D);
        stage.Host.Run(0.05);
        Assert.Equal(((-1, 0), 0), (reported, ends));
        Device.PointerUp(0, new(200, 500));
        stage.Host.Run(0.05);
        Assert.Equal(1, ends);
    }

    [Fact]
    public void A_held_key_steers_on_when_the_mouse_lets_go()
    {
        Device.KeyDown(Key.D);
        stage.Host.Run(0.05);
        Device.PointerDown(0, new(500, 500));
        Device.PointerMove(0, new(400, 500));
        stage.Host.Run(0.05);
        Device.PointerUp(0, new(400, 500));
        stage.Host.Run(0.05);
        reported = default;
        stage.Host.Run(0.05);
        Assert.Equal(((1, 0), 0), (reported, ends));
    }
}
