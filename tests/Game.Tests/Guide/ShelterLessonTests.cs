using Engine.UI;
using Engine.UI.Controls;
using Engine.UI.Events;
using GamePlay.Guide.Base;
using GamePlay.Panel;

namespace Game.Tests.Guide;

public sealed class ShelterLessonTests : PanelWorld
{
    static GuideMgr Guides => GuideMgr.Instance;

    [Fact]
    public void Whoever_can_pay_for_the_first_room_is_led_there_and_has_it_built_by_taps_alone()
    {
        AccountManager.Instance.PlayerLv = 3;
        AccountManager.Instance.PlayerShowLvUp = false;
        FunctionUnlockWrapper.waitShowUnlockList.Clear();
        Game.Host.Run(2);
        Panels.ClosePanel<UILevelUp>();
        Game.Host.Run(0.5);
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

    /// <summary>Everything but the shown button is out of reach.</summary>
    void Touch<T>(string name) where T : UIPanelBase
    {
        Game.Host.Run(1.2);
        UIRect target = Part<T>(name).Rect!;
        SceneObject hit = HitTest.Find(UIRoot.Instance.uiCamera.WorldToScreen(target.Owner.FromLocal((target.Min + target.Max) / 2)))!.Owner;
        Assert.Equal(target.Owner, hit.GetAbove<Button>()!.Owner);
        target.Owner.Get<Button>()!.Click();
        Game.Host.Run(0.3);
    }
}
