using GamePlay.Guide.Base;
using GamePlay.Panel;

namespace Game.Tests.Guide;

public sealed class ShelterLessonTests : LessonWorld
{
    static GuideMgr Guides => GuideMgr.Instance;

    [Fact]
    public void Whoever_can_pay_for_the_first_room_is_led_there_and_has_it_built_by_taps_alone()
    {
        Reach(3);
        Assert.False(Guides.IsInGuide);
        MoneyManager.Instance.AddMoney(MoneyType.Gold, 200, ItemTransactionPlacement.gm);
        MoneyManager.Instance.AddMoney(MoneyType.Survivor, 1, ItemTransactionPlacement.gm);
        Assert.True(Guides.CheckGuideStart());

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
}
