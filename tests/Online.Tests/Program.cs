using Online.Tests.Schedules;

// Started as a program, this assembly sends two devices of one player through random schedules, each with a server of its own, or is such a device.
if (args is ["device", var folder, var address]) Device.Run(folder, address);
if (args is ["schedules", var count, .. var first]) return await Schedule.RunMany(int.Parse(count), first is [var seed] ? int.Parse(seed) : 1) ? 0 : 1;
if (args is ["story", var battle, .. var steps])
{
    string? failure = Schedule.Run(int.Parse(battle), steps);
    Console.WriteLine(failure ?? "As expected.");
    return failure == null ? 0 : 1;
}
return 0;
