using Engine.Drawing;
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
        if (Match is { } match) Signs.Fade(fade, IsBefore(match.Fighters), seconds);
    }

    bool IsBefore(IEnumerable<UnitState> fighters)
    {
        Vector4 place = sign.Bounds;
        foreach (UnitState unit in fighters)
            if (unit is PlayerCharState { dead: false } one && (Area.Meet(place, one.Bounds) || Area.Meet(place, one.hpBar?.Bounds ?? default))) return true;
        return false;
    }
}
