using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>A level that brings a card.</summary>
public sealed class UIWeaponLevelDescItem : UIItemBase
{
    static readonly Color QUALITY_5_UNLOCK = new(0.976f, 0.75f, 0.055f, 1);
    static readonly Color QUALITY_5_LOCK = new(0.365f, 0.302f, 0.012f, 1);
    static readonly Color QUALITY_4_UNLOCK = new(0.694f, 0.176f, 0.933f, 1);
    static readonly Color QUALITY_4_LOCK = new(0.298f, 0.09f, 0.365f, 1);
    static readonly Color QUALITY_DEFAULT = new(0.286f, 0.745f, 0.757f, 1);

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
        // Dark letters need no edge on the light badge.
        txtLevel.Look = IsLock ? TextLook.Default : TextLook.Outline;
        txtLevel.Color = card?.Quality switch
        {
            EQuality.Quality5 => IsLock ? QUALITY_5_LOCK : QUALITY_5_UNLOCK,
            EQuality.Quality4 => IsLock ? QUALITY_4_LOCK : QUALITY_4_UNLOCK,
            _ => QUALITY_DEFAULT,
        };
    }
}
