using System.Text.Json;
using GamePlay.Manager;

namespace Playthrough;

/// <summary>How a battle went, and how far the player has come with it. Errors are error lines of the log, and the breaches; any is a bug.</summary>
/// <param name="HasShopped">Before it there was something to buy or to open at home.</param>
/// <param name="Popups">Windows that opened over the lobby between the last battle and this one, but for rewards and new mods.</param>
/// <param name="Breaches">Which <see cref="Statements"/> were broken, and by how many.</param>
/// <param name="Covered">Battle seconds for which texts and signs touched the hero's bar, or a face.</param>
sealed record Report(
    int Chapter, int Seed, bool HasShopped, IReadOnlyList<string> Popups, string Result, double BattleSeconds, double WallSeconds,
    int Kills, int Cards, int Loot, int Rescued, IReadOnlyList<int> Missing, int Rides, int Jumps, int Vaults, int Missions, int MissionsDone,
    string Tutorial, IReadOnlyDictionary<string, int> Breaches, IReadOnlyDictionary<string, double> Covered, int Errors,
    double FrameMsMedian, double FrameMsP99, double AllocBytesPerFrame, BossStory Boss, LastStand LastStand, Balance Balance, Wounds Wounds, MatchStory Match)
{
    public int Level { get; } = AccountManager.Instance.PlayerLv;
    public int ChapterNow { get; } = ChapterManager.Instance.ChapterId;
    public float Attack { get; } = NumericalManager.Instance.Atk;
    public float Health { get; } = NumericalManager.Instance.Hp;

    /// <summary>Those that came along.</summary>
    public IReadOnlyList<int> Pets { get; } = PetManager.Instance.GetSeatedPetData().ConvertAll(static pet => pet.id);

    public int Gold { get; } = MoneyManager.Instance.GetMoneyNum((int)MoneyType.Gold);

    static readonly JsonSerializerOptions Options = new() { PropertyNamingPolicy = JsonNamingPolicy.CamelCase };

    public override string ToString() => JsonSerializer.Serialize(this, Options);
}
