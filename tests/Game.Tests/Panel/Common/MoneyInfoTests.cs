using Engine.UI;
using GamePlay.Panel;

namespace Game.Tests.Panel;

public sealed class MoneyInfoTests : PanelWorld
{
    [Fact]
    public void Gold_in_a_reward_tells_where_more_can_be_had_and_leads_there()
    {
        foreach (bool toChests in (bool[])[false, true])
        {
            UICommonReward.Show(new() { moneyList = [new(MoneyType.Gold, 100)] });
            Game.Host.Run(0.6);
            Assert.Single(Part<UICommonReward>("goListRoot").Children, static cell => cell.IsActive).FindBelow("btnItem")!.Get<MButton>()!.Click();
            Game.Host.Run(0.6);
            SceneObject[] ways = [.. Part<UIMoneyInfo>("trans_obtain").Children.Where(static way => way.IsActive)];
            Assert.Equal(["Battles", "Chapter chests", "Patrol", "Shop"], ways.Select(static way => way.FindBelow("txt_desc")!.Get<Text>()!.Content));
            ways[toChests ? 1 : 0].FindBelow("btn_jump")!.Get<MButton>()!.Click();
            Game.WaitFor<UIMain>();
            Game.Host.Run(0.6);
            Assert.Equal((toChests, false, false), (Panels.IsPanelOpen<UIChapterChest>(), Panels.IsPanelOpen<UIMoneyInfo>(), Panels.IsPanelOpen<UICommonReward>()));
        }
        Assert.Empty(Game.Errors);
    }
}
