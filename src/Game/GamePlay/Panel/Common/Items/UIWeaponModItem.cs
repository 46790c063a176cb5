using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>A cell with a weapon mod; grey as long as the player doesn't have it.</summary>
public sealed class UIWeaponModItem : UIItemBase
{
    /// <summary>How far below the cell's middle its explanation opens.</summary>
    const float InfoOffset = -60;

    [Child] SceneObject goGetEffRoot = null!, goLock = null!;
    [Child] UIImageItem imgBG = null!;
    [Child] UIMoneyIcon goIcon = null!;

    public WeaponModData Data { get; private set; } = null!;
    public WeaponMod.Data Config { get; private set; } = null!;
    public bool IsUnlock { get; private set; }

    /// <summary>Where something that becomes this mod should fly.</summary>
    public UIRect IconRect => goIcon.RectTrans;

    public override void Awake()
    {
        uiObj!.Get<MButton>()!.Clicked = OnClickItem;
    }

    public void SetData(WeaponModData data)
    {
        Data = data;
        Config = WeaponMod.Get(data.modId)!;
        IsUnlock = data.isUnlock;
        BattleMoney.Data item = BattleMoney.Get(Config.MoneyId)!;
        imgBG.SetImage(Constants.QUALITY_BG_DIC.GetValueOrDefault(item.Quality), true);
        goLock.SetActive(!IsUnlock);
        if (IsUnlock) goIcon.SetIcon(item);
        else goIcon.SetCommonIcon(item.Icon);
        imgBG.Comp.UpdateGray(!IsUnlock);
        goIcon.SetGray(!IsUnlock);
    }

    /// <summary>A flash round a mod that has just been got.</summary>
    public void ShowGetEff() => QualityEffect.Flash(goGetEffRoot, BattleMoney.Get(Config.MoneyId)!.Quality);

    public void OnClickItem()
    {
        if (Data.showDetail) OpenPanel<UIWeaponModInfo>(new UIWeaponModInfo.OpenData(this, InfoOffset));
    }
}
