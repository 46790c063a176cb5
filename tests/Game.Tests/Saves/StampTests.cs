using Structure;

namespace Game.Tests.Saves;

public sealed class StampTests
{
    static readonly DateTime Now = new(2026, 3, 2, 10, 0, 0, DateTimeKind.Local);

    [Fact]
    public void Stamps_in_the_future_become_now_and_others_stay()
    {
        SaveShelterData shelter = new() { shelterGetTime = { [1] = 5, [2] = 5_000_000_000 }, shelterUpgradeStartTime = { [1] = 0, [2] = 101 } };
        // The season goes by the clock on the wall, wherever the player lives: 100 is another zone's time here.
        long clock = TimeUtils.DateTimeToTimeStamp(Now);
        SaveRobotData robots = new() { lastCalcTime = clock + 1, seasonStartTime = clock - 1 };
        ServerActivityData ahead = new() { lastTime = Now.AddSeconds(1).ToString("o") }, behind = new() { lastTime = Now.AddSeconds(-1).ToString("o") };
        SavePetData pets = new() { lotteryPassPointDay = 101 };
        SavePowerData power = new() { supplyTimeList = [99, 101] };
        foreach (IHasStamps record in (IHasStamps[])[shelter, robots, ahead, behind, pets, power]) record.SetBackStamps(Now, 100);
        // A supply that nobody can have waited for is no gift.
        Assert.Equal((100, 99), (pets.lotteryPassPointDay, power.supplyTimeList.Single()));
        Assert.Equal([5L, 100, 0, 100], [.. shelter.shelterGetTime.Values, .. shelter.shelterUpgradeStartTime.Values]);
        Assert.Equal((clock, clock - 1), (robots.lastCalcTime, robots.seasonStartTime));
        Assert.Equal((Now.ToString("o"), Now.AddSeconds(-1).ToString("o")), (ahead.lastTime, behind.lastTime));
    }
}
