using Online.Tests.Schedules;

// Started as a program, this assembly sends two devices through random schedules, each with a server of its own, or is such a device.
switch (args)
{
    case ["device", var folder, var address]:
        Device.Run(folder, address);
        return 0;
    case ["account-device"]:
        AccountDevice.Run();
        return 0;
    case ["accounts", var count, .. var first]: return await AccountSchedule.RunMany(int.Parse(count), first is [var from] ? int.Parse(from) : 1) ? 0 : 1;
    case ["schedules", var count, .. var first]: return await Schedule.RunMany(int.Parse(count), first is [var seed] ? int.Parse(seed) : 1) ? 0 : 1;
    case ["story", var battle, .. var steps]:
        string? failure = Schedule.Run(int.Parse(battle), steps);
        Console.WriteLine(failure ?? "As expected.");
        return failure == null ? 0 : 1;
    default:
        Console.Error.WriteLine("""
            usage: dotnet run --project tests/Online.Tests --
              schedules NUMBER [FIRST]   two devices of one player lose network and power, but never a battle
              accounts NUMBER [FIRST]    two players link, go over, sign out and delete on two devices and a terrible line, and touch no other account
              story BATTLE STEP...       steps as a failed schedule tells them ("0 play 101"), after which both devices must have that battle
            NUMBER is how many, each with a server of its own; FIRST is the first one's seed.
            """);
        return 2;
}
