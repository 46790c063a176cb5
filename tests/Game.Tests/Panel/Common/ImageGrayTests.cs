/*
 * Checks how ImageGray and UIGray turn pictures and texts grey and back, read from the GrayScale
 * value of their materials, where 1 is grey and 0 is coloured. Two tests build small trees of
 * objects under the UI root and switch the component by hand, and the last one watches real
 * buttons while the money for them arrives.
 */
using Engine.Drawing;
using Engine.UI;
using GamePlay.Panel;

namespace Game.Tests.Panel;

public sealed class ImageGrayTests : PanelWorld
{
    [Fact]
    public void A_portrait_turns_grey_with_all_that_lies_on_it()
    {
        SceneObject portrait = new("portrait", UIRoot.Instance.Owner), frame = new("frame", portrait), level = new("level", frame), deeper = new("deeper", level);
        Renderer[] parts = [portrait.Add<Image>(), frame.Add<Image>(), level.Add<Text>()];
        // The grey reaches the portrait, its child and its grandchild, but not this picture one
        // level deeper, which must keep the default material.
        Image outside = deeper.Add<Image>();
        ImageGray gray = portrait.Add<ImageGray>();
        gray.UpdateStatus(true);
        Game.Host.Run(0.1);
        Assert.All(parts, static part => Assert.Equal(1, part.Material!.GetFloat(UIGray.GrayScale)));
        Assert.Same(Graphic.DefaultMaterial, outside.Material);
        portrait.SetActive(false);
        // The status changes while the portrait is off, and must show once it is on again.
        gray.UpdateStatus(false);
        portrait.SetActive(true);
        Game.Host.Run(0.1);
        Assert.All(parts, static part => Assert.Equal(0, part.Material!.GetFloat(UIGray.GrayScale)));
    }

    [Fact]
    public void A_button_turns_grey_with_its_words_also_those_that_it_hides()
    {
        SceneObject button = new("button", UIRoot.Instance.Owner), face = new("face", button), shown = new("shown", face), hidden = new("hidden", face);
        Renderer[] parts = [face.Add<Image>(), shown.Add<Text>(), hidden.Add<Text>()];
        hidden.SetActive(false);
        // The button is off while UIGray is added, so allGray is already set when the button comes
        // on.
        button.SetActive(false);
        UIGray gray = button.Add<UIGray>();
        gray.allGray = true;
        button.SetActive(true);
        gray.UpdateStatus(true);
        // No frame runs before this check, so the change must be complete when UpdateStatus
        // returns, for the hidden text too.
        Assert.All(parts, static part => Assert.Equal(1, part.Material!.GetFloat(UIGray.GrayScale)));
        gray.UpdateStatus(false);
        Assert.All(parts, static part => Assert.Equal(0, part.Material!.GetFloat(UIGray.GrayScale)));
    }

    public static TheoryData<string, Action> Wishes => new()
    {
        { "btnLvUp", static () => Panels.OpenPanelSync<UIEquipPartLevelUp>() },
        { "btnLevelUp", static () => Panels.OpenPanelSync<UIWeaponInfo>(new UIWeaponInfo.OpenData { weaponId = 100, isInfo = true }) },
        { "btnUnlock", static () => Panels.OpenPanelSync<UISkinSelect>(3) },
        { "btn_lvup", static () => Panels.OpenPanelSync<UIPetDetail>(1) },
    };

    /// <summary>What is missing may come while he looks.</summary>
    [Theory, MemberData(nameof(Wishes))]
    public void A_button_is_grey_until_its_price_can_be_paid(string button, Action open)
    {
        // The row for the pet's details needs pet 1, and TryAdd leaves one that is already there
        // as it is.
        PetManager.Instance.PetDataDict.TryAdd(1, new() { id = 1, lv = 1, quality = EQuality.Quality3 });
        open();
        Game.Host.Run(0.5);
        Assert.Equal(1, GrayOf(button));
        // The rows ask for different prices, so all of these are paid in. The screen is not opened
        // again and has to notice by itself.
        foreach (MoneyType money in (MoneyType[])[MoneyType.Gold, MoneyType.Gem, MoneyType.PetFood, (MoneyType)4001])
            MoneyManager.Instance.AddMoney(money, 5000, ItemTransactionPlacement.gm);
        Game.Host.Run(0.1);
        Assert.Equal(0, GrayOf(button));
    }

    /// <summary>
    /// The first picture at or below the button stands for the whole of it.
    /// </summary>
    static float GrayOf(string button)
    {
        List<Image> pictures = [];
        UIRoot.Instance.Owner.FindBelow(button)!.GetAllBelow(pictures);
        return pictures[0].Material!.GetFloat(UIGray.GrayScale);
    }
}
