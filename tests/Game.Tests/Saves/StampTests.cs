using Structure;

namespace Game.Tests.Saves;

public sealed class StampTests
{
    static readonly DateTime Now = new(2026, 3, 2, 10, 0, 0, DateTimeKind.Local);

    [Fact]
    public void Stamps_in_the_future_become_now_and_others_stay()
    {
        SaveShelterData shelter = new() { shelterGetTime = { [1] = 5, [2] = 5_000_000_000 }, shelterUpgradeStartTime = { [1] = 0, [2] = 101 } };
        SaveRobotData robots = new() { lastCalcTime = 101, seasonStartTime = 99 };
        ServerActivityData ahead = new() { lastTime = Now.AddSeconds(1).ToString("o") }, behind = new() { lastTime = Now.AddSeconds(-1).ToString("o") };
        SavePetData pets = new() { lotteryPassPointDay = 101 };
        SavePowerData power = new() { supplyTimeList = [99, 101] };
        foreach (IHasStamps record in (IHasStamps[])[shelter, robots, ahead, behind, pets, power]) record.SetBackStamps(Now, 100);
        // A supply that nobody can have waited for is no gift.
        Assert.Equal((100, 99), (pets.lotteryPassPointDay, power.supplyTimeList.Single()));
        Assert.Equal([5L, 100, 0, 100, 100, 99], [.. shelter.shelterGetTime.Values, .. shelter.shelterUpgradeStartTime.Values, robots.lastCalcTime, robots.seasonStartTime]);
        Assert.Equal((Now.ToString("o"), Now.AddSeconds(-1).ToString("o")), (ahead.lastTime, behind.lastTime));
    }
}
