/*
 * Holds four tracks, of which one is visible. The tab's number is the index into passGroups,
 * Places and go_groups alike, and PowerTab and MatchTab name two of these places, so a new or
 * moved tab must change them all together. OnOpen fills every track, sizes the row of tabs and
 * picks one; OnSelect then shows that track and reports its offers.
 */
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>
/// The funds, each on its tab: tracks of rewards for finished chapters, for levels, for spent power and for matches. Opened with a tab, or with nothing for the
/// first one.
/// </summary>
public sealed class UILevelPass : UIPanelBase
{
    const int PowerTab = 2, MatchTab = 3;
    const float TabWidth = 185, Widest = 600;

    static readonly List<int>[] passGroups = [LevelPassManager.ChapterPasses, LevelPassManager.PlayerPasses, LevelPassManager.PowerPasses, LevelPassManager.MatchPasses];

    /// <summary>The names under which the publisher knows the offers of each tab.</summary>
    static readonly PurchaseType?[] Places = [PurchaseType.LevelPassChapter, PurchaseType.LevelPassPlayerLv, PurchaseType.LevelPassPower, null];

    [Child] UILevelPassGroup go_part1 = null!, go_part2 = null!;
    [Child] UIPowerFundGroup go_part3 = null!;
    [Child] UIMatchFundGroup go_part4 = null!;
    UILevelPassGroup[] go_groups = [];
    [Child] UISwitch sw_part = null!;
    [Child("sw_part")] UIRect trans_sw = null!;
    [Child] SceneObject go_powerFund = null!, go_pvpFund = null!;
    [Child] UITop goTop = null!;

    public override string PrefabPath => "Fund/UILevelPass";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;

    /// <summary>
    /// Only the row of tabs is worked out again here; the tracks aren't filled anew.
    /// </summary>
    protected override Dictionary<int, GlobalReceiver> MessageDic => new() { [MessageConst.ChapterChange] = _ => RefreshBtns() };

    public override void Awake()
    {
        goTop.Init([MoneyType.Gem, MoneyType.Gold]);
        go_groups = [go_part1, go_part2, go_part3, go_part4];
    }

    public override void OnOpen(object[] args)
    {
        for (int i = 0; i < passGroups.Length; i++) go_groups[i].Show(passGroups[i]);
        // Set before the first tab is picked below, so that this choice can reach OnSelect, too.
        sw_part.OnItemSelect = OnSelect;
        RefreshBtns();
        sw_part.OnSelect(args is [int tab] ? tab : 0, false);
    }

    public override void OnClose() { }

    /// <summary>
    /// The two special tabs need both their switch in ABConfig and the unlocked feature; the others
    /// are open to everybody.
    /// </summary>
    static bool IsTabOpen(int tab) => tab switch
    {
        PowerTab => ABConfig.petABConfig.Open && FunctionUnlockMgr.Instance.IsUnlock(EFunction.LevelPassPower),
        MatchTab => ABConfig.pvpOpen.Open && FunctionUnlockMgr.Instance.IsUnlock(EFunction.PVPFund),
        _ => true,
    };

    void RefreshBtns()
    {
        go_powerFund.SetActive(IsTabOpen(PowerTab));
        go_pvpFund.SetActive(IsTabOpen(MatchTab));
        // Each open tab adds 185 to a margin of 10, up to the cap: two give 380, three give 565,
        // and four would give 750 but stay at 600.
        trans_sw.Width = Math.Min(Enumerable.Range(0, passGroups.Length).Count(IsTabOpen) * TabWidth + 10, Widest);
    }

    void OnSelect(int tab, bool isDefault)
    {
        // The first pass of each group is skipped, as only the later ones are reported as offers.
        // The tab of the matches has no place and reports nothing.
        if (Places[tab] is { } place)
            foreach (int paid in passGroups[tab][1..]) SDKManager.TrackPurchaseShow(ConfigData.Pass.Get(paid)!.ProductId!, place);
        for (int i = 0; i < go_groups.Length; i++) go_groups[i].SetActive(i == tab);
        go_groups[tab].UpdateTittle();
        go_groups[tab].MoveTo();
    }
}
