namespace LocalServer.LiveOps;

/// <summary>The live events and their containers. A container is a place in the schedule where one run of an event follows another.</summary>
static class Features
{
    public const string DailyRewards = "daily_rewards", BattlePass = "battle_pass", LavaQuest = "lava_quest", StreakTournament = "streak_tournament";

    /// <summary>The live events that never end, with their containers.</summary>
    public static readonly (string Feature, string Container)[] Permanent = [(DailyRewards, "daily"), (LavaQuest, "quest"), (StreakTournament, "tournament")];

    public const string PassContainer = "pass";
}
