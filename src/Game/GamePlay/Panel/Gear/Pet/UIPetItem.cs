using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>A pet in the list, with what its next step of quality takes, or its parts as long as it isn't there.</summary>
public sealed class UIPetItem : UIItemBase
{
    [Child] SceneObject goLock = null!, goSelect = null!, goUp = null!, goRed = null!;
    [Child] Text txtNum = null!, txtLv = null!;
    [Child] Image goSlider = null!;
    [Child] UIImageItem imgIcon = null!, imgQuality = null!, imgMoney = null!;
    [Child] MButton btnSelf = null!;
    Pet.Data petConfig = null!;

    public UIRect BtnSelfRect => btnSelf.Owner.Rect!;

    public override void Awake()
    {
        BindClick(btnSelf, OnClick);
    }

    public void SetData(int petId)
    {
        petConfig = Pet.Get(petId)!;
        imgIcon.SetImage(petConfig.Icon, false);
        PetData? pet = PetManager.Instance.CheckUnlock(petId) ? PetManager.Instance.GetPetData(petId) : null;
        goLock.SetActive(pet == null);
        txtLv.Owner.SetActive(pet != null);
        goSelect.SetActive(pet != null && PetManager.Instance.IsUp(petId));
        goUp.SetActive(pet != null && (pet.CanLvUp() || pet.CanQualityUp()));
        goRed.SetActive(pet == null && ExcelUtils.CanActive(petConfig));
        if (pet != null) txtLv.Content = Utils.FormatLanguage("UIFacilityItemScript1", pet.lv);
        imgQuality.SetImage(Quality.Get(pet?.quality ?? petConfig.InitQuality)!.PetBgQuality, false);
        ShowProgress(pet == null ? new(petConfig.UnlockMoney[0]) : pet.GetQualityUpMoney()[0]);
    }

    /// <summary>Shows how much of the next price the player has. At the top of the ladder there is none.</summary>
    void ShowProgress(MoneyData needed)
    {
        int held = MoneyManager.Instance.GetMoneyNum(needed.id);
        goSlider.FillAmount = needed.num > 0 ? MathF.Min((float)held / needed.num, 1) : 1;
        txtNum.Content = needed.num > 0 ? $"{held}/{needed.num}" : Utils.GetLanguage("UIFacilityItemScript2");
        imgMoney.SetImage(MoneyConfig.Get(needed.id)!.Icon, true);
    }

    void OnClick()
    {
        DLog.LogFormat("click {0}", Utils.GetLanguage(petConfig.Name!));
        OpenPanel<UIPetDetail>(petConfig.Id);
    }
}
