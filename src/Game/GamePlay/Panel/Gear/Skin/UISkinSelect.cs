using ConfigData;
using Engine.UI;
using Engine.UI.Layouts;

namespace GamePlay.Panel;

/// <summary>
/// The hero's outfits: how they look, what they give, how to get them. Opened with the outfit to show, or with nothing for the one that he wears.
/// </summary>
public sealed partial class UISkinSelect : UIPanelBase
{
    /// <summary>The animation in which the hero shows an outfit, with his gun as in a battle: who only stands there sells none.</summary>
    const string Pose = "idle1";

    readonly List<int> skinIds = [];
    AccountManager accountManager = null!;
    [Child] SpineInternalSkinSwapper skinSwapper = null!;
    [Child] Text txtSkinName = null!, txtWeaponName = null!, txtSkinSkill = null!;
    [Child] UIImageItem imgWeapon = null!;
    [Child] SceneObject goThunderCloud = null!, goPirateShip = null!, goRedUnlock = null!;
    [Child] UILoopScrollLogic<UISkinSelectItem> scrollSelect = null!;
    [Child] UITop UITop = null!;
    int skinId;

    public override string PrefabPath => "Skin/UISkinSelect";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new()
    {
        [MessageConst.UISkinSelectItemSelect] = OnSkinItemSelect,
        [MessageConst.UnlockSkin] = _ => RefreshAll(),
        [MessageConst.MoneyChanged] = _ => ShowCanPay(),
        [MessageConst.ChangeLanguage] = _ => RefreshAll(),
    };

    public override void Awake()
    {
        scrollSelect.SetLoadCellFunc(OnSelectItemLoaded);
        FindStarParts();
        FindUnlockParts();
        FindUseParts();
    }

    public override void OnOpen(object[] args)
    {
        accountManager = AccountManager.Instance;
        UISkinSelectItem.InitStatic();
        Layout.Now();
        UITop.Init([MoneyType.Gem, MoneyType.Gold]);
        skinId = args is [int wanted, ..] ? wanted : accountManager.SkinDressed;
        skinIds.Clear();
        skinIds.AddRange(SkinSuit.Keys);
        Refresh();
        scrollSelect.Comp.TotalCount = skinIds.Count;
        scrollSelect.Comp.Refill(skinIds.IndexOf(skinId));
        ListenToSwitches();
    }

    public override void OnClose() => UISkinSelectItem.ClearState();

    public void Refresh()
    {
        SkinSuit.Data row = SkinSuit.Get(skinId)!;
        imgWeapon.SetImage(WeaponManager.GetWeaponIcon(row.InitBattleLearnId), false);
        txtWeaponName.Content = Utils.GetLanguage(Weapon.Get(row.InitBattleLearnId)!.Name!);
        txtSkinName.Content = Utils.GetLanguage(row.Name!);
        goThunderCloud.SetActive(skinId == (int)ESkinSuitId.ArcLight);
        goPirateShip.SetActive(skinId == (int)ESkinSuitId.Pirate);
        DressPreview(accountManager.IsHalloweenSkinUsed(skinId));
        goRedUnlock.SetActive(accountManager.CheckSkinWaitUnlock(skinId));
        ShowSkill();
        ShowStars();
        ShowUse();
        ShowWay(row);
        ShowCanPay();
    }

    void ShowCanPay()
    {
        btnUnlock.UpdateGray(!accountManager.CheckSkinWaitUnlock(skinId));
        btnStar.UpdateGray(!accountManager.CheckSkinUpgrade(skinId));
    }

    /// <summary>A star brings another card, and the hero keeps those that he had. What the next one brings shows before he pays, as its bonus does.</summary>
    void ShowSkill()
    {
        int star = accountManager.GetSkinStar(skinId);
        int[] cards = AccountManager.GetSkinLearnIds(skinId, star) ?? [];
        int[] next = accountManager.CheckSkinUnlock(skinId) ? AccountManager.GetSkinLearnIds(skinId, star + 1) ?? [] : cards;
        txtSkinSkill.Content = cards.Length == 0
            ? Utils.GetLanguage("UIBhqy20")
            : string.Join(" · ", [.. cards.Select(Line), .. next.Skip(cards.Length).Select(static card => $"<color=#00FF00>{Line(card)}</color>")]);

        static string Line(int card) => ExcelUtils.GetLine(BattleLearn.Get(card)!);
    }

    void DressPreview(bool hasDecoration)
    {
        skinSwapper.Dress(skinId, accountManager.GetWeaponSkinId(EWeaponType.MACHINE_GUN), hasDecoration);
        skinSwapper.Play(Pose);
    }

    void RefreshAll()
    {
        scrollSelect.Refresh();
        Refresh();
    }

    void OnSelectItemLoaded(UISkinSelectItem cell, int index) => cell.SetData(skinIds[index], skinIds[index] == skinId);

    void OnSkinItemSelect(object[] args)
    {
        if ((int)args[0] == skinId) return;
        skinId = (int)args[0];
        Refresh();
    }
}
