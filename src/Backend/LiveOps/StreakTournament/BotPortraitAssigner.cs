using Engine.Drawing;

namespace Quelto.Norvek.StreakTournament;

/// <summary>Gives faces to those whom the player races in the streak tournament. The server makes them up, without any.</summary>
public static class BotPortraitAssigner
{
    /// <summary>The faces by the participants' ids. They don't depend on the ranking's order, so each keeps his own while the race goes on.</summary>
    public static Dictionary<string, Sprite> Assign(IEnumerable<PlayerData?>? players, IReadOnlyList<Sprite?>? portraits)
    {
        Dictionary<string, Sprite> faces = [];
        Sprite[] usable = [.. (portraits ?? []).OfType<Sprite>()];
        if (usable.Length == 0) return faces;
        int next = 0;
        foreach (string id in (players ?? []).Where(IsFaceless).Select(static player => player!.Id!).Order(StringComparer.Ordinal))
            faces[id] = usable[next++ % usable.Length];
        return faces;
    }

    static bool IsFaceless(PlayerData? player) =>
        !string.IsNullOrEmpty(player?.Id) && string.IsNullOrEmpty(player.AvatarUrl) && string.IsNullOrEmpty(player.AvatarId);
}
