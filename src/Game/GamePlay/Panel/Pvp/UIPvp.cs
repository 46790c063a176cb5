using System.Globalization;
using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>The way into a match, and how the season stands.</summary>
public sealed class UIPvp : UIPanelBase
{
    [Child] Text txtEverydayCount = null!, txtRemainTime = null!, txtScore = null!, txtStakes = null!, txtKept = null!;
    [Child] MButton btnRank = null!, btnExchange = null!, btnFund = null!, btnStart = null!;
    [Child] SceneObject goFundRed = null!, goPets = null!;
    [Child] SpineInternalSkinSwapper skinSwapper = null!;

    /// <summary>A match costs one attempt, however often the button is pressed.</summary>
    bool isChecking;

    static RobotDataManager Season => RobotDataManager.Instance;
    static int Attempts => Constants.PVP_EVERYDAY_COUNT - Season.PvpCount;

    public override string PrefabPath => "PVP/UIPvp";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;

    public override void Awake()
    {
        BindClick(btnStart, OnClickStart);
        BindClick(btnRank, () => OpenPanel<UIPvpRank>());
        BindClick(btnExchange, () => OpenPanel<UIExchangeStore>(EFunction.PVPShop));
        BindClick(btnFund, () => OpenPanel<UIActivityFund>(EFunction.PVPFund));
        BindRed(EFunction.PVPFund, goFundRed);
    }

    public override void OnOpen(object[] args)
    {
        // Whoever has unlocked matches only now finds a season all the same.
        if (Season.Robots.Count == 0) Season.LaterInit();
        AccountManager account = AccountManager.Instance;
        skinSwapper.Dress(account.SkinDressed, account.GetWeaponSkinId(EWeaponType.MACHINE_GUN), account.IsHalloweenSkinUsed(account.SkinDressed));
        skinSwapper.Play(SkinSuit.Get(account.SkinDressed)!.EquipAnim!);
        goPets.SetActive(PetManager.Instance.GetSeatedPetData().Count > 0);
        ShowChances();
        StartLoopTimer(1, ShowChances);
    }

    public override void OnClose() { }

    /// <summary>Midnight brings new attempts, and may begin a new season.</summary>
    void ShowChances()
    {
        txtKept.Content = RobotDataManager.KeptTrophies();
        txtScore.Content = AccountManager.Instance.Score.ToString(CultureInfo.InvariantCulture);
        // What each place would change, from the first to the last.
        float opponents = Constants.PVP_PLAYER_COUNT - 1;
        txtStakes.Content = Utils.FormatLanguage("PvpStakes",
            string.Join(" · ", Enumerable.Range(0, Constants.PVP_PLAYER_COUNT).Select(above => Signed(RobotDataManager.GetChange(1 - above / opponents)))));
        txtRemainTime.Content = Season.RemainTime();
        txtEverydayCount.Content = Utils.FormatLanguage("UIGameResult7", Attempts, Constants.PVP_EVERYDAY_COUNT);
        btnStart.Allow(Attempts > 0);

        static string Signed(int trophies) => trophies.ToString("+0;−0;0", CultureInfo.InvariantCulture);
    }

    void OnClickStart()
    {
        if (isChecking) return;
        isChecking = true;
        NetworkQuestion.CheckNetwork(isOnline =>
        {
            isChecking = false;
            if (!isOnline || !isOpen || Attempts <= 0) return;
            Season.AddPvpCount();
            UIManager.Instance.OpenPanelSync<UIPvpMatching>();
            CloseSelfPanel();
        });
    }
}
