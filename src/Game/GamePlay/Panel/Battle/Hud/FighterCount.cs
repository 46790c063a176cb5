using Engine.UI;
using GamePlay.Battle;

namespace GamePlay.Panel;

/// <summary>Who is left in a match, of all who came. It pales while somebody high up in the house stands behind it.</summary>
sealed class FighterCount(SceneObject plate, Text text)
{
    readonly CanvasGroup fade = plate.GetOrAdd<CanvasGroup>();
    readonly ScreenSign sign = new(ESign.Control, plate.Rect!);

    static PVPManager? Match => BattleManager.Instance.GetModule<PVPManager>();

    public void Refresh()
    {
        plate.SetActive(Match != null);
        if (Match is { } match) text.Content = $"{match.Fighters.Count(static unit => !unit.dead)}/{match.Fighters.Count()}";
    }

    public void Update(float seconds)
    {
        if (Match is { } match) Signs.Fade(fade, match.Fighters.Any(unit => unit is PlayerCharState { dead: false } one && sign.Hides(one)), seconds);
    }
}
