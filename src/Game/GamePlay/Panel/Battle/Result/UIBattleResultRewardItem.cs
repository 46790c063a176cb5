/*
 * Turns an empty reward cell into one of three kinds by copying the matching template into it and
 * binding an item class to the copy. UIBattleResultRewardRoot calls one of the setters once per
 * cell; a second call would lay another copy over the first. The setter also stores the icon path,
 * which the root reads for the icons that fly to the cell.
 */
using ConfigData;
using Engine.Templates;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>A reward of the battle: money, a gem or a weapon mod.</summary>
public sealed class UIBattleResultRewardItem : UIItemBase
{
    [Child] SceneObject goDouble = null!, originMoney = null!, originStone = null!, originMod = null!;
    [Child("goItemRoot")] SceneObject transItemRoot = null!;
    UIStoneItem? stoneItem;
    UIWeaponModItem? modItem;
    string? iconPath;

    public UICommonItem? MoneyItem { get; private set; }

    /// <summary>The thing's icon flies in the frame of rare mods.</summary>
    public bool IsAdvanced => modItem is { Data.isAdvanced: true };

    public override void Awake()
    {
        goDouble.SetActive(false);
    }

    public void SetMoney(MoneyData money, Vector2 size)
    {
        MoneyItem = Make<UICommonItem>(originMoney, size);
        MoneyItem.Show(money);
        iconPath = MoneyConfig.Get(money.id)?.Icon;
    }

    public void SetWeaponMod(WeaponModData mod, Vector2 size)
    {
        modItem = Make<UIWeaponModItem>(originMod, size);
        modItem.SetData(mod);
        // The flying icon is that of the bag thing which stands for the mod, so its row must
        // exist.
        iconPath = BattleMoney.Get(modItem.Config.MoneyId)!.Icon;
    }

    public void SetStone(StoneData stone)
    {
        stoneItem = Make<UIStoneItem>(originStone, null);
        stoneItem.SetData(stone, showDetail: true);
        iconPath = Quality.Get(StoneManager.GetStoneConfig(stone.id)!.Quality)!.StoneIcon;
    }

    public string? GetIconPath() => iconPath;

    /// <summary>
    /// Asked again at each step of a flight, so that icons follow a cell that moves. A cell with no
    /// content yet gives zero.
    /// </summary>
    public Vector2 GetFlyPos() => (MoneyItem?.IconRect ?? stoneItem?.IconRect ?? modItem?.IconRect)?.Owner.Position ?? Vector2.Zero;

    public void ShowDouble() => goDouble.SetActive(true);

    /// <summary>
    /// The copy is centred in the cell. A null size keeps the template's own, as for stones.
    /// </summary>
    T Make<T>(SceneObject origin, Vector2? size) where T : UIItemBase, new()
    {
        SceneObject cell = Copier.Copy(origin, transItemRoot);
        cell.SetActive(true);
        UIRect rect = cell.Rect!;
        rect.Pivot = new(0.5f);
        rect.SetAnchors(new(0.5f), new(0.5f));
        if (size != null) rect.Size = size.Value;
        rect.AnchoredPosition = Vector2.Zero;
        return BindItem<T>(cell);
    }
}
