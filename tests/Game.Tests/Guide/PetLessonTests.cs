using GamePlay.Guide.Base;
using GamePlay.Panel;

namespace Game.Tests.Guide;

public sealed class PetLessonTests : LessonWorld
{
    /// <summary>Whatever comes in meanwhile makes the list of pets anew.</summary>
    [Fact]
    public void Whoever_looks_at_his_gear_is_shown_how_his_pet_comes_along()
    {
        Reach(4);
        Panels.OpenPanelSync<UIEquip>();
        Assert.Equal(GuideConst.GuideId.Pet, GuideMgr.Instance.CurGuideId);
        Touch<UIEquip>("btnPet");
        Game.Host.Run(1.5);
        MoneyManager.Instance.AddMoney(MoneyType.Gold, 1, default);
        Touch<UIPet>(GuideConst.PetFirst);
        Touch<UIPetDetail>("btn_use");
        Assert.True(GuideMgr.Instance.IsFinish(GuideConst.GuideId.Pet) && PetManager.Instance.IsUp(1));
        Assert.False(GuideMgr.Instance.IsInGuide);
        Assert.Empty(Game.Errors);
    }

    /// <summary>The pet to which it leads would find no free place.</summary>
    [Fact]
    public void The_lesson_spares_whoever_has_another_pet_with_him()
    {
        Reach(4);
        PetManager.Instance.PetDataDict[2] = new() { id = 2, lv = 1 };
        Assert.True(PetManager.Instance.UpPet(2));
        Panels.OpenPanelSync<UIEquip>();
        Assert.False(GuideMgr.Instance.IsInGuide);
    }

    /// <summary>The outfit on offer shows above his gear: nothing there could be pressed.</summary>
    [Fact]
    public void A_lesson_under_another_screen_lets_the_player_go_and_comes_again()
    {
        Reach(6);
        UIDavuvazuriGift.ShowSkin();
        Game.Host.Run(2);
        Assert.Equal((true, false), (Panels.IsForeFrontPanel(typeof(UISkinSelect)), GuideMgr.Instance.IsInGuide));
        GameUISwitch.JumpToMain(EFunction.Main);
        Game.Host.Run(1);
        Panels.OpenPanelSync<UIEquip>();
        Assert.Equal(GuideConst.GuideId.Pet, GuideMgr.Instance.CurGuideId);
    }
}
