using Engine.Input;
using GamePlay.Guide.Base;
using GamePlay.Panel;

namespace Game.Tests.Guide;

public sealed class ShelterLessonTests : LessonWorld
{
    static GuideMgr Guides => GuideMgr.Instance;

    [Fact]
    public void Whoever_can_pay_for_the_first_room_is_led_there_and_has_it_built_by_taps_alone()
    {
        BeginLesson();
        Touch<UIBottom>("ButtonTalent");
        Touch<UIShelter>("btnSelf");
        Touch<UIShelterInfo>("btnUpgrade");
        Assert.True(Guides.IsFinish(GuideConst.GuideId.Shelter));
        Assert.True(ShelterManager.Instance.HasShelterUpgradeWaitTime(1));
        Assert.False(Guides.IsInGuide || Panels.IsPanelOpen<UIShelterInfo>());

        // The works take a minute; then the room opens before the player's eyes, and somebody lives there.
        Game.Host.Run(66);
        Assert.Equal(1, ShelterManager.Instance.GetShelterLv(1));
        Assert.NotNull(Part<UIShelter>("ShelterRoot").GetBelow<UIShelterRefugee>());
        Assert.Empty(Game.Errors);
    }

    [Fact]
    public void Whoever_has_only_keys_learns_it_too_and_finds_back()
    {
        BeginLesson();
        for (int presses = 0; presses < 3; presses++) Strike(Key.Enter);
        Assert.True(ShelterManager.Instance.HasShelterUpgradeWaitTime(1));
        Assert.False(Guides.IsInGuide);
        Strike(Key.Escape);
        Assert.True(Panels.IsForeFrontPanel(typeof(UIMain)));
        Assert.Empty(Game.Errors);
    }

    /// <summary>He would have to pay for the next level, whether he wants it or not: the lesson has no way out.</summary>
    [Fact]
    public void Whoever_has_built_the_first_room_by_himself_needs_no_lesson()
    {
        Reach(5);
        GiveFor(level: 1);
        ShelterManager.Instance.ShelterUpgradeStart(1);
        ShelterManager.Instance.ShelterUpgradeFinish(1);
        GiveFor(level: 2);
        Assert.False(Guides.CheckGuideStart());
    }

    void BeginLesson()
    {
        Reach(3);
        Assert.False(Guides.IsInGuide);
        GiveFor(level: 1);
        Assert.True(Guides.CheckGuideStart());
    }

    /// <summary>What a level of a room costs.</summary>
    static void GiveFor(int level)
    {
        ConfigData.ShelterLv.Data price = ConfigData.ShelterLv.Get(level)!;
        for (int i = 0; i < price.MoneyIds.Length; i++) MoneyManager.Instance.AddMoney(price.MoneyIds[i], price.MoneyNums[i], ItemTransactionPlacement.gm);
    }

    void Strike(Key key)
    {
        Game.Host.Run(1.2);
        Device.KeyDown(key);
        Device.KeyUp(key);
        Game.Host.Run(0.5);
    }
}
