using ConfigData;
using Engine.Assets;
using Engine.Drawing;
using Engine.UI;
using GamePlay.Panel;

namespace Game.Tests.Panel;

public sealed class LobbyPopupTests : PanelWorld
{
    const int Never = 99999;

    [Fact]
    public void News_comes_one_after_the_other()
    {
        foreach (EFunction feature in (EFunction[])[EFunction.Equip, EFunction.Weapon]) Announce(feature);
        UITopTip.Show("a banner over it all");
        AccountManager.Instance.PlayerShowLvUp = true;
        MessageCenter.Announce(MessageConst.ContinuePop);
        MessageCenter.Announce(MessageConst.ContinuePop);
        Game.Host.Run(0.5);
        Assert.Equal("1", TextOf<UILevelUp>("txtLv"));
        Assert.False(Panels.IsPanelOpen<UIFuncUnlock>());

        Panels.ClosePanel<UILevelUp>();
        foreach (string name in (string[])["Gear", "Weapons"])
        {
            Game.Host.Run(0.3);
            Assert.Contains(name, TextOf<UIFuncUnlock>("txtUnlock"));
            Press<UIFuncUnlock>("goRoot"); // too early
            Game.Host.Run(0.2);
            Press<UIFuncUnlock>("goRoot");
            Assert.Equal(0, Part<UIFuncUnlock>("goRoot").Get<CanvasGroup>()!.Alpha, 0.01f);
            Game.Host.Run(0.5);
        }
        Assert.False(Panels.IsPanelOpen<UIFuncUnlock>() || Panels.IsPanelOpen<UILevelUp>());
        Assert.Empty(Game.Errors);
    }

    [Fact]
    public void No_news_covers_the_beginning_of_a_match()
    {
        Panels.OpenPanelSync<UIPvpMatching>();
        Announce(EFunction.Weapon);
        Game.Host.RunUntil(Panels.IsPanelOpen<UILoadBattlePanel>, 60);
        Assert.False(Panels.IsPanelOpen<UIFuncUnlock>());
    }

    /// <summary>It fills the middle of the screen before it flies to its button.</summary>
    [Fact]
    public void The_icon_of_a_new_feature_is_sharp()
    {
        foreach (FunctionUnlock.Data row in FunctionUnlock.Keys.Select(static feature => FunctionUnlock.Get(feature)!).Where(static row => !string.IsNullOrEmpty(row.UnlockIcon)))
        {
            Sprite icon = (Sprite)AssetLoader.Default!.Load(row.UnlockIcon!).Asset!;
            float pixels = (icon.UV.Z - icon.UV.X) * icon.Texture.Width, shown = icon.Size.X * row.UnlockScaleStart;
            Assert.True(pixels > 0.7f * shown, $"{row.UnlockIcon}: {pixels:F0} pixels, shown {shown:F0} wide");
        }
    }

    /// <summary>The icon of a new feature flies to its button, so that must be there.</summary>
    [Fact]
    public void Whatever_the_lobby_announces_can_be_opened_at_once()
    {
        ABConfig.customActivity.DaySinceInstall = 1;
        List<EFunction> announced = [];
        MessageCenter.Register(MessageConst.NewFunctionUnlock,
            args => announced.AddRange(((List<EFunction>)args[0]).Where(static feature => FunctionUnlock.Get(feature)!.HasUnlock)));
        AccountManager.Instance.PlayerLv = 30;
        Assert.Equal(FunctionUnlock.Keys.Where(static feature => FunctionUnlock.Get(feature)! is { HasUnlock: true, ParamArgs1: [not Never, ..] }).Order(), announced.Order());
        Game.Host.Run(0.1);
        Assert.All(announced, static feature =>
        {
            EFunction button = FunctionUnlock.Get(feature)!.UnlockFlyTo;
            SceneObject? target = Panels.GetOpenPanel<UIBottom>()!.GetFuncFlyTarget(button) ?? Panels.GetOpenPanel<UIMain>()!.GetFuncFlyTarget(button);
            Assert.True(FunctionUnlockWrapper.IsFuncShow(feature) && target is { IsOn: true }, $"{feature} is announced and has no button");
        });
    }

    /// <summary>Some events wait for the game's third day on a device, also for those who bring their level along; and a publisher may keep something closed.</summary>
    [Theory]
    [InlineData(EFunction.CustomFund, 1, true, true)]
    [InlineData(EFunction.CustomFund, 3, true, false)]
    [InlineData(EFunction.PVP, 1, true, true)]
    [InlineData(EFunction.PVP, 1, false, false)]
    [InlineData(EFunction.DiceGame, 1, false, false)]
    public void A_feature_is_announced_only_when_it_comes(EFunction feature, int firstDay, bool isOffered, bool isAnnounced)
    {
        ABConfig.customActivity.DaySinceInstall = firstDay;
        ABConfig.pvpOpen.Open = ABConfig.diceGameOpen.Open = isOffered;
        AccountManager.Instance.PlayerLv = FunctionUnlock.Get(feature)!.ParamArgs1[0];
        FunctionUnlockWrapper.waitShowUnlockList.RemoveAll(other => other != feature);
        Game.Host.Run(1.5);
        Panels.ClosePanel<UILevelUp>();
        Game.Host.Run(0.5);
        Assert.Equal(isAnnounced, Panels.IsPanelOpen<UIFuncUnlock>());
    }

    [Fact]
    public void A_level_shows_its_weapons()
    {
        int level = Weapon.Keys.Select(id => Weapon.Get(id)!.Unlock).Where(unlock => unlock > 1 && unlock < Never).Min();
        AccountManager.Instance.PlayerLv = level;
        Game.Host.Run(1.5);
        Assert.Equal(WeaponManager.GetUnlockWeaponConfigs(level).Count, Part<UILevelUp>("SkillGroup").Children.Count(row => row.IsActive));
        Assert.Equal($"{level}", TextOf<UILevelUp>("txtLv"));
    }

    [Fact]
    public void Tabs_change_the_screen_unless_they_are_locked()
    {
        Press<UIBottom>("ButtonStore");
        Assert.True(Panels.IsPanelOpen<UIMain>());
        Press<UIBottom>("ButtonEquip");
        Assert.True(Panels.IsPanelOpen<UIEquip>() && !Panels.IsPanelOpen<UIMain>());
        Press<UIBottom>("ButtonPlay");
        Press<UIBottom>("ButtonPlay");
        Assert.True(Panels.IsPanelOpen<UIMain>());
        Assert.Empty(Game.Errors);
    }

    static void Announce(EFunction feature)
    {
        FunctionUnlock.Data row = FunctionUnlock.Get(feature)!;
        (row.Name, row.UnlockIcon, row.UnlockFlyTo) = (feature == EFunction.Equip ? "MainEquip" : "MainArmory", "Assets/Bundles/Texture/UI/Main/tab_equip.png", feature);
        (row.UnlockScaleStart, row.UnlockScaleFinish) = (2, 1);
        FunctionUnlockWrapper.waitShowUnlockList.Add(feature);
    }
}
