using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>The player's pets, and the machine that summons what they need. Opened with a tab, or with nothing for the pets.</summary>
public sealed partial class UIPet : UIPanelBase
{
    public enum SwitchType { Pet, Summon }

    [Child] UISwitch sw_menu = null!;
    [Child] SceneObject go_pet = null!, go_summon = null!, goSplit = null!, go_petRed = null!;
    [Child] UIItemGroupLogic<UIPetItem> PetUnlockGroup = null!, PetLockGroup = null!;
    [Child] UIPetSeat seat1 = null!, seat2 = null!;
    [Child] UITop UITop = null!;
    [Child] SpineInternalSkinSwapper hero = null!;
    SwitchType sw_typ;

    public override string PrefabPath => "Pet/UIPet";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new()
    {
        [MessageConst.PetDataChanged] = OnDataChanged,
        [MessageConst.MoneyChanged] = OnDataChanged,
        [MessageConst.ChangeLanguage] = OnDataChanged,
        [MessageConst.AnimationGlobalEvent] = OnAnimationEvent,
    };

    public override void Awake() => FindSummonParts();

    public override void OnOpen(object[] args)
    {
        if (args is [SwitchType wanted, ..]) sw_typ = wanted;
        UITop.Init([MoneyType.PetSummonCard]);
        UIEquip.Dress(hero);
        hero.SwapAttachment(["treat"]);
        sw_menu.OnItemSelect = OnSwitch;
        sw_menu.OnCanSelect = _ => !isSummoning;
        ShowPrices();
        sw_menu.OnSelect((int)sw_typ, true);
    }

    // A pet that was called by video may not have been shown yet.
    public override void OnClose() => ShowVideoReward();

    public override UIRect? GetGuideTarget(int param) =>
        param == GuideConst.PetFirst && PetUnlockGroup.GetItem(0) is { } first ? first.BtnSelfRect : base.GetGuideTarget(param);

    void OnSwitch(int tab, bool isDefault)
    {
        if (!isDefault) AudioMgr.Instance.PlaySound("ui_select");
        sw_typ = (SwitchType)tab;
        go_pet.SetActive(sw_typ == SwitchType.Pet);
        go_summon.SetActive(sw_typ == SwitchType.Summon);
        Refresh();
    }

    void Refresh()
    {
        PetManager pets = PetManager.Instance;
        go_petRed.SetActive(pets.IsPetRed());
        RefreshSummon(pets);
        PetUnlockGroup.ClearAllItem();
        foreach (PetData pet in pets.GetUnlockPet()) PetUnlockGroup.AddItem().SetData(pet.id);
        PetLockGroup.ClearAllItem();
        foreach (Pet.Data pet in pets.GetLockPets()) PetLockGroup.AddItem().SetData(pet.Id);
        goSplit.SetActive(PetLockGroup.GetItemCount() > 0);
        seat1.SetIndex(0);
        seat2.SetIndex(1);
    }

    void OnDataChanged(object[] args) => Refresh();
}
