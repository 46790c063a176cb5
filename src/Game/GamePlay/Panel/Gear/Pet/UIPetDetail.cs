using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>One pet: its level and its quality, with what each next step gives and costs. Opened with the pet's id.</summary>
public sealed partial class UIPetDetail : UIPanelBase
{
    public enum SwitchType { LvUp, Quality }

    [Child] UISwitch sw_menu = null!;
    [Child] SceneObject go_quality = null!, go_lvUp = null!, go_active = null!, go_ops = null!;
    [Child] UIPetSeat seat1 = null!;
    [Child] UIItemGroupLogic<UIPetPropertyItem> group_newProperty = null!, group_changeProperty = null!;
    [Child] UIItemGroupLogic<UIMoneyItem> group_cost = null!;
    [Child] UITop UITop = null!;
    [Child] MButton btnClose = null!;
    SwitchType sw_typ;
    int petId;
    Pet.Data petConfig = null!;

    /// <summary>The pet as it is; one that isn't there yet as it will come.</summary>
    PetData petData = null!;

    public override string PrefabPath => "Pet/UIPetDetail";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new()
    {
        [MessageConst.PetDataChanged] = OnPetDataChanged,
        [MessageConst.ChangeLanguage] = OnPetDataChanged,
        [MessageConst.MoneyChanged] = _ => ShowButtons(),
    };

    bool IsOwned => PetManager.Instance.CheckUnlock(petId);

    public override void Awake() => FindButtons();

    public override void OnOpen(object[] args)
    {
        UITop.Init([MoneyType.PetFood, MoneyType.Gold]);
        sw_menu.OnItemSelect = OnSwitch;
        OnSetPetId((int)args[0]);
    }

    public override void OnClose() { }

    public override UIRect? GetGuideTarget(int param) => param switch
    {
        GuideConst.PetDetailClose => btnClose.Owner.Rect,
        GuideConst.PetDetailUse => btn_use.Owner.Rect,
        _ => base.GetGuideTarget(param),
    };

    /// <summary>Shows a pet: one that the player doesn't have by its quality, as it has no level yet.</summary>
    void OnSetPetId(int id)
    {
        DLog.Log($"SetId = {id}");
        petId = id;
        if (!IsOwned) sw_typ = SwitchType.Quality;
        sw_menu.OnSelect((int)sw_typ, true);
    }

    void OnSwitch(int tab, bool isDefault)
    {
        if (!isDefault) AudioMgr.Instance.PlaySound("ui_select");
        sw_typ = (SwitchType)tab;
        bool isLevel = sw_typ == SwitchType.LvUp;
        go_lvUp.SetActive(isLevel);
        btn_lvup.Owner.SetActive(isLevel);
        go_quality.SetActive(!isLevel);
        btn_quality.Owner.SetActive(!isLevel);
        Refresh();
    }

    void Refresh()
    {
        petConfig = Pet.Get(petId)!;
        go_active.SetActive(!IsOwned);
        sw_menu.Owner.SetActive(IsOwned);
        petData = IsOwned ? PetManager.Instance.GetPetData(petId)! : new() { id = petId, lv = 1, quality = petConfig.InitQuality };
        seat1.SetPetData(petData);
        ShowButtons();
        group_newProperty.ClearAllItem();
        AddRow(group_newProperty, "UIPet2", Share(petData.GetInheritAtkRate()));
        AddRow(group_newProperty, "UIPet3", $"{petData.GetAtk()}");
        if (petData.GetSeriesNum() > 0) AddSeriesRow(group_newProperty, $"{petData.GetSeriesNum()}");
        group_changeProperty.ClearAllItem();
        if (sw_typ == SwitchType.LvUp) ShowLevel();
        else ShowQuality();
    }

    void OnPetDataChanged(object[] args) => OnSetPetId(petId);

    static void AddRow(UIItemGroupLogic<UIPetPropertyItem> group, string name, string value, string newValue = "") =>
        group.AddItem().SetData(Utils.GetLanguage(name), value, newValue);

    /// <summary>Adds a row for the attack of the pet's element.</summary>
    void AddSeriesRow(UIItemGroupLogic<UIPetPropertyItem> group, string value, string newValue = "") =>
        group.AddItem().SetData(Utils.FormatLanguage("UIPet3b", Utils.GetLanguage(DataExtensions.GetSeriesTypeLang(petConfig.Series))), value, newValue);

    static string Share(float share) => ExcelUtils.Figure($"{MathF.Round(share * 100)}%");
}
