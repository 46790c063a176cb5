using Engine.UI;
using Engine.UI.Controls;
using GamePlay.Panel;
using static GamePlay.Panel.UIStageProgressBar;

namespace Game.Tests.Panel;

public sealed class TrackTests : IDisposable
{
    const string Template = """
        <Object rect="stretch">
          <Object key="pages" rect="center 0 0 600 100"><UIPageSwitch btnLeft="#left" btnRight="#right" dotRoot="#pages" dotTemplate="#dot"/>
            <Object key="left"><Button/></Object><Object key="right"><Button/></Object><Object key="dot" rect="center 0 0 20 20"><Image/></Object>
          </Object>
          <Object key="track" rect="center 0 0 400 100"><ReferenceCollector/><ScrollView horizontal="true" vertical="false" edges="Clamped"/>
            <Object key="groupStage" rect="tall-left 0 0" pivot="0 0.5">
              <UICustomGroup><SourceList><SourcePair key="goStage" obj="#stage"/></SourceList></UICustomGroup><HorizontalLayout/><ContentFitter width="true"/>
              <Object key="stage" rect="center 0 0 200 100"><ReferenceCollector/>
                <Object key="btnStage"><MButton/></Object><Object key="imgProgress" rect="stretch"><Image/></Object>
              </Object>
            </Object>
          </Object>
        </Object>
        """;

    readonly Stage stage = new Stage().Template("Assets/Bundles/Prefabs/UI/Tracks.prefab", Template).Open();

    public void Dispose() => stage.Dispose();

    sealed class Tracks : UIPanelBase
    {
        public UIStageProgressBar Bar { get; private set; } = null!;
        public override string PrefabPath => "Tracks";
        public override EUIGroupType UIGroupType => EUIGroupType.Normal;
        public override void Awake() => Bar = BindItem<UIStageProgressBar>("track")!;
        public override void OnOpen(object[] args) { }
        public override void OnClose() { }
    }

    [Theory]
    [InlineData(false, 0, -1, 0, false, true)]
    [InlineData(true, 0, -1, 3, true, true)]
    [InlineData(false, 2, 1, 3, true, false)]
    [InlineData(true, 3, 1, 0, true, true)]
    public void Pages_end_or_go_round(bool isLoop, int start, int step, int end, bool left, bool right)
    {
        SceneObject panel = UIManager.Instance.OpenPanelSync<Tracks>()!.PanelObj!;
        UIPageSwitch pages = panel.FindBelow("pages")!.Get<UIPageSwitch>()!;
        List<int> told = [];
        (pages.isLoop, pages.OnPageChanged) = (isLoop, told.Add);
        pages.Init(4, start);
        pages.SwitchPage(step);
        Assert.Equal(end == start ? [] : [end], told);
        Assert.Equal((left, right), (panel.FindBelow("left")!.IsOn, panel.FindBelow("right")!.IsOn));
        Assert.Equal([-90f, -30, 30, 90], panel.FindBelow("pages")!.Children.Skip(3).Select(dot => dot.Rect!.AnchoredPosition.X));
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void A_track_fills_up_to_the_progress_and_shows_what_can_be_claimed()
    {
        Tracks panel = UIManager.Instance.OpenPanelSync<Tracks>()!;
        List<int> claimed = [];
        static StageData At(int id, int point, EStageState state) => new(id, point, new(2, 1), state);
        List<StageData> stages = [At(1, 10, EStageState.Claimed), At(2, 20, EStageState.Claimed), At(3, 20, EStageState.Claimed), At(4, 40, EStageState.CanClaim)];
        panel.Bar.SetData(stages, 25, claimed.Add);
        SceneObject[] cells = [.. panel.PanelObj!.FindBelow("groupStage")!.Children.Where(cell => cell.IsOn)];
        Assert.Equal([1f, 1, 0, 0.25f], cells.Select(cell => cell.FindBelow("imgProgress")!.Get<Image>()!.FillAmount));
        cells[3].FindBelow("btnStage")!.Get<MButton>()!.Click();
        Assert.Equal([4], claimed);
        Assert.Equal(1, panel.PanelObj.GetBelow<ScrollView>()!.HorizontalPosition, 0.01f);
        Assert.Empty(stage.Errors);
    }
}
