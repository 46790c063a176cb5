using GamePlay.Panel;

namespace Game.Tests.Panel;

public sealed class RaffleTests : PanelWorld
{
    readonly UIActivityLottery raffle;

    public RaffleTests() : base(2) => raffle = Panels.OpenPanelSync<UIActivityLottery>()!;

    /// <summary>The light runs for some seconds, and the button can be pressed again when it stands on one cell.</summary>
    [Theory]
    [InlineData("btnOne", "i", 8), InlineData("btnTen", "t", 4)]
    public void The_light_stops_on_one_cell(string name, string cells, int count)
    {
        MButton button = Part<UIActivityLottery>(name).Get<MButton>()!;
        button.Click();
        Assert.False(button.Interactable);
        Game.Host.RunUntil(() => button.Interactable, 20);
        Assert.Equal(1, CountLights(cells, count));
        Assert.Empty(Game.Errors);
    }

    /// <summary>Gets faster, stays fast, gets slower until the last cell.</summary>
    [Theory]
    [InlineData(0.05, 0.1133), InlineData(0.15, 0.04), InlineData(0.5, 0.04), InlineData(0.75, 0.04), InlineData(0.8, 0.112), InlineData(1, 0.4)]
    public void The_light_changes_its_pace(float part, float expected) =>
        Assert.Equal(expected, new UIActivityLottery.MarqueeState { minInterval = 0.04f, maxInterval = 0.4f }.PauseAt(part), 0.0001f);

    [Fact]
    public void Whoever_leaves_and_comes_back_finds_it_dark()
    {
        Part<UIActivityLottery>("btnOne").Get<MButton>()!.Click();
        Game.Host.Run(1);
        raffle.CloseSelfPanel();
        Panels.OpenPanelSync<UIActivityLottery>();
        Game.Host.Run(1);
        Assert.Equal(0, CountLights("i", 8));
        Assert.True(Part<UIActivityLottery>("btnOne").Get<MButton>()!.Interactable);
    }

    int CountLights(string cells, int count) => Enumerable.Range(1, count).Count(i => Part<UIActivityLottery>($"{cells}{i}").FindBelow("goSelect")!.IsActive);
}
