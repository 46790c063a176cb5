using ConfigData;
using Engine.Animation;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>Raises the quality of a piece with others like it. The player chooses the piece, then what goes into it.</summary>
public sealed class UIEquipMerge : UIPanelBase
{
    const int None = -1;

    /// <summary>What has been chosen: pieces by their number, materials by their money id.</summary>
    readonly List<int> needIds = [];
    [Child] UISuperGridLogic equipList = null!;
    [Child] UISwitch go_filter = null!;
    [Child("equip_need0", "equip_need1")] UIEquipItem[] equip_need = [];
    [Child("item_need0", "item_need1")] UICommonItem[] item_need = [];
    [Child] UIEquipItem equip_target = null!, equip_current = null!;
    [Child] SceneObject go_property = null!, go_tips = null!, go_mergeEff = null!;
    [Child] Animator anim_mergeEff = null!;
    [Child] Text txt_atk = null!, txt_mergeContent = null!;
    [Child] MButton btn_merge = null!, btn_autoMerge = null!;
    List<EquipData> equips = [], owned = [];
    List<MoneyData> materials = [];
    int targetId = None;
    EEquipPart part;

    static EquipManager Equips => EquipManager.Instance;

    public override string PrefabPath => "UIEquip/UIEquipMerge";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;
    public override bool IsOutdated => owned.Exists(static piece => !Equips.Owns(piece));

    protected override Dictionary<int, GlobalReceiver> MessageDic => new() { [MessageConst.ChangeLanguage] = _ => Refresh() };

    public override void Awake()
    {
        BindClick(btn_merge, OnMergeBtnClick);
        BindClick(btn_autoMerge, OnQuickMergeBtnClick);
        for (int i = 0; i < equip_need.Length; i++)
        {
            int index = i;
            equip_need[i].Pressed = _ => TakeBack(index);
            item_need[i].SetCallBack(i, (slot, _) => TakeBack(slot));
        }
        equip_current.Pressed = _ => Choose(None);
    }

    public override void OnOpen(object[] args)
    {
        equipList.InitGridView(0, GetCell);
        go_filter.OnItemSelect = Filter;
        go_filter.OnSelect((int)EEquipPart.All, true);
    }

    public override void OnClose() { }

    void Filter(int part, bool isDefault)
    {
        if (!isDefault) AudioMgr.Instance.PlaySound("ui_select");
        this.part = (EEquipPart)part;
        Refresh();
        equipList.Grow();
    }

    void Refresh()
    {
        equips = owned = part == EEquipPart.All ? Equips.GetEquipDatas() : Equips.GetEquipDatasByPart(part);
        materials = EquipManager.GetEquipMaterialDatas();
        EquipData? target = Equips.GetEquipData(targetId);
        go_property.SetActive(target != null);
        go_tips.SetActive(target == null);
        go_filter.Owner.SetActive(target == null);
        btn_autoMerge.Owner.SetActive(target == null);
        btn_merge.Owner.SetActive(target != null);
        if (target != null) ShowTarget(target);
        else
        {
            materials = materials.FindAll(material => material.num > 0 && (part == EEquipPart.All || MoneyConfig.Get(material.id)!.Part == (int)part));
            btn_autoMerge.UpdateGray(!Equips.CheckAutoMergeEquip());
        }
        materials = EquipManager.SortMaterial(materials, SortType.Part);
        equips = EquipManager.SortEquips(equips, SortType.Quality, true);
        equipList.Comp.SetCount(equips.Count + materials.Count, false);
        equipList.Comp.RefreshCells();
    }

    void ShowTarget(EquipData target)
    {
        ImproveQualityCondition condition = target.GetImproveQualityCondition();
        equips = Equips.FilterEquips(equips, targetId, needIds);
        materials = Equips.FilterMaterials(materials, targetId, needIds);
        // A worn piece that goes into it leaves it its place and its levels.
        EquipData better = needIds.Exists(static id => Equips.GetEquipData(id)?.Dressed() == true) ? target.WhenWorn() : target.Clone();
        (better.quality, better.qualityLv) = (condition.nextQuality, condition.nextQualityLv);
        equip_current.SetData(target);
        equip_target.SetData(better);
        txt_atk.Content = Utils.FormatLanguage("UIEquipDetailScript1", better.Atk - target.Atk);
        txt_mergeContent.Content = Utils.FormatLanguage("UIEquipMergeScript1", target.GetMergeContentInfo());
        btn_merge.Allow(needIds.Count >= condition.count);
        for (int i = 0; i < equip_need.Length; i++) ShowNeed(i, condition);
    }

    /// <summary>What has been chosen for a place, or the gap.</summary>
    void ShowNeed(int index, ImproveQualityCondition condition)
    {
        EquipData? piece = index < needIds.Count ? Equips.GetEquipData(needIds[index]) : null;
        bool isMaterial = index < needIds.Count && piece == null;
        equip_need[index].SetActive(index < condition.count && !isMaterial);
        item_need[index].SetActive(isMaterial);
        if (isMaterial) item_need[index].Show(new(needIds[index], 1), openDetail: false);
        else if (piece != null) equip_need[index].SetData(piece);
        else equip_need[index].SetPartAndQuality(condition.part, condition.mergeQuality, condition.mergeQualityLv);
    }

    UIItemBase GetCell(UISuperGridLogic grid, int index, int row, int column)
    {
        if (index >= equips.Count)
        {
            UICommonItem material = grid.GetItem<UICommonItem>("MaterialItem");
            material.Show(materials[index - equips.Count], openDetail: targetId == None);
            material.SetCallBack(index, (_, money) => Add(money!.id));
            return material;
        }
        UIEquipItem cell = grid.GetItem<UIEquipItem>("EquipItem");
        cell.SetData(equips[index]);
        cell.ShowEquipped();
        if (targetId == None) cell.ShowMergeTips();
        cell.Pressed = OnPieceClick;
        return cell;
    }

    void OnPieceClick(EquipData equip)
    {
        if (targetId != None) Add(equip.id);
        else if (equip.GetImproveQualityCondition().nextQuality > 0) Choose(equip.id);
    }

    void Choose(int id)
    {
        AudioMgr.Instance.PlaySound(id == None ? "ui_unequip" : "ui_select");
        targetId = id;
        needIds.Clear();
        Refresh();
    }

    void Add(int id)
    {
        if (Equips.GetEquipData(targetId) is not { } target || needIds.Count >= target.GetImproveQualityCondition().count) return;
        AudioMgr.Instance.PlaySound("ui_select");
        needIds.Add(id);
        Refresh();
    }

    void TakeBack(int index)
    {
        AudioMgr.Instance.PlaySound("ui_unequip");
        needIds.RemoveAt(index);
        Refresh();
    }

    void OnMergeBtnClick()
    {
        EquipData target = Equips.GetEquipData(targetId)!;
        Finish([target], target.ImproveQuality(needIds));
    }

    void OnQuickMergeBtnClick()
    {
        if (Equips.CheckAutoMergeEquip())
        {
            Finish(Equips.AutoMergeEquip(), []);
            return;
        }
        AudioMgr.Instance.PlaySound("ui_error");
        // What takes a worn piece, or is good already, he merges by hand.
        UITip.Show(Utils.GetLanguage(Equips.GetEquipDatas().Exists(DataExtensions.CheckUpQuality) ? "UIEquipMerge1" : "UIEquipMerge4"));
    }

    /// <summary>All is merged by now. The player sees it happen, and can touch nothing until it has.</summary>
    void Finish(List<EquipData> merged, List<MoneyData> refund)
    {
        go_mergeEff.SetActive(true);
        anim_mergeEff.Play("run");
        anim_mergeEff.StartRoutine(anim_mergeEff.CompleteCallback("run", () =>
        {
            go_mergeEff.SetActive(false);
            AudioMgr.Instance.PlaySound("merge");
            targetId = None;
            needIds.Clear();
            Refresh();
            UICommonReward.Show(Utils.GetLanguage("UIEquipMergeScript2"), new() { moneyList = refund, equipList = merged });
        }));
    }
}
