using GamePlay.Panel;
using Quelto.Norvek;

namespace Game.Tests.Panel;

public sealed class LoginTests : PanelWorld
{
    [Fact]
    public void Who_gets_no_answer_to_his_link_is_back_in_his_game_after_two_minutes()
    {
        ServiceLocator.Register<IAccountService>(new FakeCloud { Linking = new TaskCompletionSource<LinkResult>().Task });
        Panels.OpenPanelSync<UILogin>();
        Press<UILogin>("btn_google");
        Game.Host.Run(119);
        Assert.Equal((true, false), (Panels.IsPanelOpen<UIWaiting>(), Panels.IsPanelOpen<UITip>()));
        Game.Host.Run(2);
        Assert.Equal((false, true), (Panels.IsPanelOpen<UIWaiting>(), Panels.IsPanelOpen<UITip>()));
        Press<UILogin>("btn_back");
        Game.Host.Run(1);
        Assert.Equal((false, true), (Panels.IsPanelOpen<UILogin>(), Panels.IsPanelOpen<UIMain>()));
    }
}
