/*
 * Fills an info panel from the one config row passed at opening. OnOpen sets name, background and
 * description for any thing, then chooses between two layouts: mods get their weapon's name and
 * the card they teach, other things the money they are exchanged for. It sets each optional part
 * on or off every time, so nothing stays from an earlier thing.
 */
using System.Globalization;
using ConfigData;
using Engine.UI;
using GamePlay.Battle;

namespace GamePlay.Panel;

/// <summary>Explains a thing in the bag. Opened with its <see cref="BattleMoney"/> row.</summary>
public sealed class UIBattleBagMoneyInfo : UIPanelBase
{
    [Child] UIImageItem imgBG = null!, imgIcon = null!, imgMod = null!, imgValueIcon = null!;
    [Child] SceneObject goAdvanceMod = null!, goValue = null!;
    [Child] Text txtName = null!, txtMod = null!, txtValueNum = null!, txtDesc = null!, txtLearn = null!;

    public override string PrefabPath => "Battle/Bag/UIBattleBagMoneyInfo";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;

    public override void OnOpen(object[] args)
    {
        // The first argument must be the row itself, not its id, or the cast throws.
        BattleMoney.Data config = (BattleMoney.Data)args[0];
        // A colour that can't be parsed leaves the name in the colour it had.
        if (Color.TryParse(Quality.Get(config.Quality)!.LearnColor, out Color color)) txtName.Color = color;
        txtName.Content = Utils.GetLanguage(config.Name!);
        imgBG.SetImage(Constants.BATTLE_GRID_QUALITY_BG[config.Quality], false);
        txtDesc.Content = BattleBagManager.GetBattleMoneyDesc(config.ID);

        bool isAdvanced = config.Type == EBattleMoneyType.AdvancedWeaponMods;
        // Advanced mods have a frame with an image of its own. There the whole frame is scaled,
        // otherwise just the icon.
        imgIcon.SetActive(!isAdvanced);
        goAdvanceMod.SetActive(isAdvanced);
        (isAdvanced ? imgMod : imgIcon).SetImage(config.Icon, false);
        (isAdvanced ? goAdvanceMod : imgIcon.ItemObj!).LocalScale = new(config.UIScale);

        bool isMod = isAdvanced || config.Type == EBattleMoneyType.WeaponMods;
        txtMod.Owner.SetActive(isMod);
        txtLearn.Owner.SetActive(isMod);
        // A thing that is neither a mod nor exchanged for known money shows no value, and the
        // branch below then does nothing either.
        goValue.SetActive(!isMod && MoneyConfig.Exist(config.ExchangeID));
        if (isMod) ShowMod(config.ID);
        else if (MoneyConfig.Get(config.ExchangeID) is { } money) ShowValue(money, config.ExchangeNum);
    }

    public override void OnClose() { }

    void ShowMod(int itemId)
    {
        // Goes from the bag thing to its mod, from there to the learn card, and by the card's
        // GroupType to the weapon. Each of these rows must exist, or opening the panel fails.
        BattleLearn.Data card = BattleLearn.Get(WeaponMod.Get(WeaponManager.GetWeaponModByBattleMoney(itemId))!.LearnId)!;
        txtMod.Content = $"{Utils.GetLanguage(Weapon.Get(card.GroupType)!.Name!)}-{Utils.GetLanguage("UIWeapon1")}";
        txtLearn.Content = ExcelUtils.GetDesc(card);
    }

    void ShowValue(MoneyConfig.Data money, int amount)
    {
        txtValueNum.Content = amount.ToString(CultureInfo.InvariantCulture);
        imgValueIcon.SetImage(money.Icon, false);
    }
}
