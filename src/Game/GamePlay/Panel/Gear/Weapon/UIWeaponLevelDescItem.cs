using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>A level that brings a card.</summary>
public sealed class UIWeaponLevelDescItem : UIItemBase
{
    // Dark letters need no edge on the light badge.
    static readonly Color Gold = new(0.365f, 0.302f, 0.012f), Purple = new(0.298f, 0.09f, 0.365f), Teal = new(0.05f, 0.33f, 0.38f);

    [Child] SceneObject goLock = null!;
    [Child] Text txtLevel = null!, txtDesc = null!;

    public bool IsLock { get; private set; }

    public void SetData(WeaponLevel.Data row, int curLevel)
    {
        IsLock = curLevel < row.Level;
        goLock.SetActive(IsLock);
        txtLevel.Content = Utils.FormatLanguage("UIFacilityItemScript1", row.Level);
        BattleLearn.Data? card = row.UnlockLearn1 is [int id, ..] ? BattleLearn.Get(id) : null;
        // After what the row has to say comes what the card does.
        txtDesc.Content = Utils.FormatLanguage(row.Desc!, [.. row.DescArgs, card == null ? "" : ExcelUtils.GetLine(card)]);
        txtLevel.Color = card?.Quality switch
        {
            EQuality.Quality5 => Gold,
            EQuality.Quality4 => Purple,
            _ => Teal,
        };
    }
}
