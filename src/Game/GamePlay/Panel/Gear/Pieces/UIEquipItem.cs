using System.Globalization;
using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>A cell with a piece that can be worn, or with the gap that one would fill.</summary>
public sealed class UIEquipItem : UIItemBase
{
    [Child] UIImageItem qualuty = null!, icon = null!;
    [Child] Text lv = null!, qualityLv = null!;
    [Child] SceneObject go_gray = null!, go_got = null!, go_equiped = null!, go_mergeTips = null!, go_qualityEff = null!, go_getEquipEff = null!;
    [Child] SceneObject go_levelUpEff = null!;
    [Child] MButton btnClick = null!;
    bool openDetail, openTools;

    /// <summary>Called at a touch of a piece that doesn't open its details.</summary>
    public Action<EquipData>? Pressed;

    public EquipData? data { get; private set; }

    public override void Awake()
    {
        BindClick(btnClick, OnClickEquip);
    }

    /// <param name="data">The piece.</param>
    /// <param name="openDetail">A touch shows its details.</param>
    /// <param name="openTools">The details let the player change the piece.</param>
    /// <param name="got">The player has it already.</param>
    public void SetData(EquipData data, bool openDetail = false, bool openTools = false, bool got = false)
    {
        (this.data, this.openDetail, this.openTools) = (data, openDetail, openTools);
        ShowPart(IconOf(data), data.quality, data.qualityLv);
        Utils.SetLang(lv, "UIFacilityItemScript1", $"{data.level}");
        lv.Owner.SetActive(true);
        go_gray.SetActive(false);
        go_got.SetActive(got);
        go_qualityEff.SetActive(data.quality >= EQuality.Quality4);
        QualityEffect.Show(go_qualityEff, Constants.QUALITY_STONE_EFF_DIC, data.quality);
    }

    /// <summary>The gap for a piece of a part and quality.</summary>
    public void SetPartAndQuality(EEquipPart part, EQuality quality, int qualityLv)
    {
        data = null;
        ShowPart(Part.Get(part)!.EquipIcon, quality, qualityLv);
        lv.Owner.SetActive(false);
        go_gray.SetActive(true);
        go_got.SetActive(false);
        go_qualityEff.SetActive(false);
    }

    /// <summary>Marks a piece that is better than the one that is worn.</summary>
    public void CheckDressRedDot()
    {
        if (data != null) go_mergeTips.SetActive(data.BeatsWorn());
    }

    /// <summary>Marks a piece for which there is enough to merge.</summary>
    public void ShowMergeTips() => go_mergeTips.SetActive(data?.CheckUpQuality() == true);

    public void ShowEquipped() => go_equiped.SetActive(data?.Dressed() == true);

    /// <summary>A flash round a piece that has just been got.</summary>
    public void ShowGetEquipEff() => go_getEquipEff.Restart();

    public void ShowLevelUpEff() => go_levelUpEff.Restart();

    /// <summary>Some kinds look different in each quality.</summary>
    static string? IconOf(EquipData data) =>
        data.Config!.SkinId.ElementAtOrDefault((int)data.quality - 1) is var skin and > 0
            ? string.Format(CultureInfo.InvariantCulture, Constants.EquipIconFormat, skin)
            : data.Config.Icon;

    void ShowPart(string? picture, EQuality quality, int step)
    {
        qualuty.SetImage(Quality.Get(quality)!.ItemBg, false);
        icon.SetImage(picture, false);
        qualityLv.Owner.SetActive(step > 0);
        qualityLv.Content = $"+{step}";
        go_equiped.SetActive(false);
        go_mergeTips.SetActive(false);
    }

    void OnClickEquip()
    {
        if (data == null) return;
        if (!openDetail) Pressed?.Invoke(data);
        else if (openTools) OpenPanel<UIEquipDetail>(data);
        else OpenPanel<UIEquipInfo>(data);
    }
}
