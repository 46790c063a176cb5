using Engine.UI;
using GamePlay.Guide.Base;

namespace GamePlay.Panel;

/// <summary>
/// The hero's gear: the hero himself with his six slots, and the stones and pieces that lie about. Opened with a tab, or with nothing for the
/// stones.
/// </summary>
public sealed partial class UIEquip : UIPanelBase
{
    [Child("equipDressed0", "equipDressed1", "equipDressed2", "equipDressed3", "equipDressed4", "equipDressed5")] UIEquipGroup[] equipDressed = [];
    [Child] UITop goTop = null!;
    [Child] Text txt_atk = null!;
    [Child] UIMainSkinBtn btnSkin = null!;
    [Child] UIMainBtn btnPet = null!;
    [Child] SceneObject goLvUpRed = null!, goStoneMergeRed = null!;
    [Child] MButton btn_equippartLvUp = null!, btn_atk = null!;

    public override string PrefabPath => "UIEquip/UIEquip";
    public override EUIGroupType UIGroupType => EUIGroupType.Bottom;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new()
    {
        [MessageConst.UIAtkChange] = OnAtkChange,
        [MessageConst.UnlockSkin] = OnFeaturesChange,
        [MessageConst.MoneyChanged] = OnMoneyChanged,
        [MessageConst.EquipLowerQuality] = OnEquipSplit,
        [MessageConst.StoneDataChanged] = OnStoneDataChanged,
        [MessageConst.DressEquipDataChange] = OnEquipDataChange,
        [MessageConst.EquipDataChange] = OnEquipDataChange,
        [MessageConst.UIPlayerLvUp] = OnFeaturesChange,
        [MessageConst.DressSkin] = OnPreviewChanged,
        [MessageConst.PetDataChanged] = OnPreviewChanged,
        [MessageConst.ChangeLanguage] = OnAnyChange,
    };

    public override void Awake()
    {
        UIMainBtn.InitStatic();
        btnSkin.Init(EFunction.Skin, () => OpenPanel<UISkinSelect>());
        btnPet.Init(EFunction.Pet, () => OpenPanel<UIPet>());
        BindClick(btn_equippartLvUp, () => OpenPanel<UIEquipPartLevelUp>());
        BindClick(btn_atk, static () => UITip.Show(Utils.GetLanguage("UIEquip11")));
        for (int i = 0; i < equipDressed.Length; i++) equipDressed[i].part = (EEquipPart)(i + 1);
        FindStoneParts();
        FindItemParts();
    }

    public override void OnOpen(object[] args)
    {
        raw_char.Texture = UIRoot.Instance.charRT;
        BindRed(EFunction.PartLvUp, goLvUpRed);
        BindRed(EFunction.StoneMerge, goStoneMergeRed);
        goTop.Init([MoneyType.Gem, MoneyType.Gold, MoneyType.Power]);
        ShowHero();
        ShowStones();
        ShowItems(args is [EquipSwitch tab, ..] ? tab : EquipSwitch.Stone);
        RefreshDressedEquip();
        RefreshDressedStone();
        RefreshEquipProperty();
        GuideMgr.Instance.CheckGuideStart();
    }

    public override void OnClose() => LandAll();

    public override void Destroy()
    {
        if (UIRoot.Instance.Exists()) UIRoot.Instance.ReleaseCharRT();
    }

    public override UIRect? GetGuideTarget(int param) => param == GuideConst.EquipPet ? btnPet.RectTrans : base.GetGuideTarget(param);

    void RefreshDressedEquip()
    {
        foreach (UIEquipGroup slot in equipDressed) slot.SetData(slot.part);
    }

    void RefreshDressedStone()
    {
        foreach (UIEquipGroup slot in equipDressed) slot.OnUpdate();
    }

    void RefreshEquipProperty() => txt_atk.Content = FrameUtils.FormatNumber((int)MathF.Round(NumericalManager.Instance.Atk));

    void OnAtkChange(object[] args) => RefreshEquipProperty();
    void OnPreviewChanged(object[] args) => ShowHero();

    void OnMoneyChanged(object[] args)
    {
        RefreshDressedEquip();
        RefreshOneKey();
    }

    void OnFeaturesChange(object[] args)
    {
        btnSkin.Refresh();
        btnPet.Refresh();
    }

    void OnAnyChange(object[] args)
    {
        ShowHero();
        OnEquipDataChange(args);
        RefreshDressedStone();
        RefreshStoneList();
        RefreshEquipProperty();
    }

    void OnStoneDataChanged(object[] args)
    {
        if (args is [true, ..]) RefreshDressedStone();
        RefreshStoneList();
    }
}
