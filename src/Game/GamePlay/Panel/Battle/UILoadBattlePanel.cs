using Engine.UI;
using Engine.UI.Controls;
using GamePlay.Battle;

namespace GamePlay.Panel;

/// <summary>Starts a battle and waits for it.</summary>
public sealed class UILoadBattlePanel : UIPanelBase
{
    const int HeroId = 1001;

    /// <summary>The part of the bar that fills in a second. Half-way it waits for the battle.</summary>
    const float SLIDER_SPEED = 0.5f;
    const float Half = 0.5f;

    [Child] Slider slider = null!;
    [Child] Text txtLoading = null!, txtGoal = null!;
    [Child] SpineInternalSkinSwapper goHero = null!;
    bool battleInited, loadFinish;
    int shownPercent;

    public override string PrefabPath => "Battle/Loading/UILoadBattlePanel";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new() { [MessageConst.BattleInited] = OnBattleInited };

    public override void Awake()
    {
        slider.Value = 0;
        shownPercent = -1;
    }

    public override void OnOpen(object[] args)
    {
        AudioMgr.Instance.PlaySound("battle");
        battleInited = loadFinish = false;
        AccountManager account = AccountManager.Instance;
        goHero.Dress(account.SkinDressed, account.GetWeaponSkinId(EWeaponType.MACHINE_GUN), account.IsHalloweenSkinUsed(account.SkinDressed));
        OpenData data = (OpenData)args[0];
        if (data.battleType == EBattleType.PVP) Utils.SetLang(txtGoal, "LoadTipMatch");
        BattleManager.Instance.StartBattle(new()
        {
            charId = HeroId,
            chapterId = data.chapterId,
            bornId = data.bornId,
            diff = data.diff,
            battleType = data.battleType,
            opponents = data.opponents ?? new Dictionary<int, string>(),
            power = data.power,
            mode = data.chapterId < ChapterManager.Instance.ChapterId ? "replay" : "normal",
        });
    }

    public override void Update(float elapseSeconds)
    {
        float value = slider.Value + elapseSeconds * SLIDER_SPEED;
        slider.Value = battleInited ? value : MathF.Min(value, Half);
        if (slider.Value >= 1 && !loadFinish)
        {
            loadFinish = true;
            StartSingleTimer(0.01f, ShowBattle);
        }
        int percent = (int)MathF.Round(slider.Value * 100);
        if (percent == shownPercent) return;
        shownPercent = percent;
        txtLoading.Content = ExcelUtils.Figure($"{percent}%");
    }

    public override void OnClose() { }

    void ShowBattle()
    {
        foreach (PlayerCharState hero in BattleManager.Instance.units.units.Values.OfType<PlayerCharState>()) hero.Arrive();
        OpenPanel<UIBattlePanel>();
        CloseSelfPanel();
    }

    void OnBattleInited(object[] args) => battleInited = true;

    /// <param name="chapterId">The chapter.</param>
    /// <param name="bornId">Where the hero arrives.</param>
    /// <param name="diff">How hard it is.</param>
    /// <param name="battleType">A run, or a match.</param>
    /// <param name="opponents">The names of a match's opponents, by their spawn points.</param>
    /// <param name="power">What the player has paid for it.</param>
    public readonly record struct OpenData(int chapterId, int bornId = Constants.PLAYER_BORN_ID, EDiff diff = EDiff.Normal, EBattleType battleType = EBattleType.PVE,
        IReadOnlyDictionary<int, string>? opponents = null, int power = 0);
}
