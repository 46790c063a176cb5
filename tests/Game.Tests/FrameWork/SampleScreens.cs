using Engine.UI;

namespace Game.Tests.FrameWork;

/// <summary>A panel that writes down what happens to it.</summary>
abstract class SamplePanel : UIPanelBase
{
    public const int Ping = 987_001;

    public static List<string> Events { get; } = [];

    public override EUIGroupType UIGroupType => EUIGroupType.Normal;
    protected override Dictionary<int, GlobalReceiver> MessageDic => new() { [Ping] = OnPing };

    public override void Awake() => Note("awake");
    public override void OnOpen(object[] args) => Note("open");
    public override void OnRefresh(object[] args) => Note("refresh");
    public override void OnClose() => Note("close");
    public override void OnPause() => Note("pause");
    public override void OnResume() => Note("resume");
    public override void Destroy() => Note("destroy");

    protected void Note(string what) => Events.Add($"{GetType().Name} {what}");

    void OnPing(object[] args) => Note("ping");
}

/// <summary>A title, a button with a red dot, a row of entries, a clock.</summary>
sealed class SampleLobby : SamplePanel
{
    public const string Template = """
        <Object rect="stretch">
          <Object key="title" rect="top 0 0 800 100"><Text/><LocalizedText key="sample.title"/></Object>
          <Object key="btn_shop" rect="center 0 0 300 100"><MButton/><Object name="root" rect="stretch"/></Object>
          <Object key="redShop" rect="center 150 50 40 40"/>
          <Object key="row" rect="bottom 0 0 800 200"><UIItemGroup/>
            <Object rect="center 0 0 100 100"><ReferenceCollector/><Object key="red" rect="center 0 0 20 20"/></Object>
          </Object>
        </Object>
        """;

    [Child] Text title = null!;

    public override string PrefabPath => "Sample/SampleLobby";
    public UIItemGroupLogic<SampleEntry> Row { get; private set; } = null!;
    public string Title => title.Content;
    [Child("btn_shop")] public MButton ShopButton { get; private set; } = null!;
    [Child("redShop")] public SceneObject RedShop { get; private set; } = null!;

    public void ShowDotOf(EFunction feature) => BindRed(feature, RedShop);
    public void Stop(Timer timer) => StopTimer(timer);

    public override void Awake()
    {
        base.Awake();
        BindClick(ShopButton, () => OpenPanel<SampleShop>());
    }

    public override void OnOpen(object[] args)
    {
        base.OnOpen(args);
        ShowDotOf(EFunction.Store);
        Row = GenItemGroupLogic<SampleEntry>("row")!;
        for (int i = 0; i < 3; i++) Row.AddItem();
        StartLoopTimer(1, () => Note("tick"));
        StartCountDownTimer(100, _ => { });
    }
}

sealed class SampleEntry : UIItemBase
{
    [Child] SceneObject red = null!;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new() { [SamplePanel.Ping] = OnPing };

    public override void FocusOn()
    {
        BindRed(EFunction.StorePack, red);
        StartLoopTimer(1, () => SamplePanel.Events.Add("entry tick"));
    }

    static void OnPing(object[] args) => SamplePanel.Events.Add("entry ping");
}

sealed class SampleShop : SamplePanel
{
    public const string Template = """<Object rect="stretch"><Object key="btn_close" rect="center 0 0 300 100"><MButton/></Object></Object>""";

    public override string PrefabPath => "Sample/SampleShop";
    public override bool IsNoCache => false;
    [Child("btn_close")] public MButton CloseButton { get; private set; } = null!;

    public override void Awake()
    {
        base.Awake();
        BindClick(CloseButton, CloseSelfPanel);
    }
}

/// <summary>A hint that leaves the screens below alone.</summary>
sealed class SampleHint : SamplePanel
{
    public override string PrefabPath => "Sample/SampleShop";
    public override bool NoPauseOther => true;
}

/// <summary>Fails in its first update.</summary>
sealed class SampleFaulty : SamplePanel
{
    public override string PrefabPath => "Sample/SampleShop";

    public override void Update(float elapseSeconds)
    {
        Note("update");
        if (Events.Count(one => one == "SampleFaulty update") == 1) throw new InvalidOperationException("on purpose");
    }
}

/// <summary>Fails in its first <see cref="Awake"/>.</summary>
sealed class SampleBroken : SamplePanel
{
    public override string PrefabPath => "Sample/SampleShop";

    public override void Awake()
    {
        base.Awake();
        if (Events.Count(one => one == "SampleBroken awake") == 1) throw new InvalidOperationException("on purpose");
    }
}

sealed class SampleMissing : SamplePanel
{
    public override string PrefabPath => "Sample/Missing";
}
