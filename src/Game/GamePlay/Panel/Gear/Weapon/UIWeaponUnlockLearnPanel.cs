/*
 * Lays out the cards of a weapon's new level in one group: new ones first, then extended ones,
 * then related ones. OnOpen unpacks the three lists, adds an item for each card and keeps the
 * mask, whose click closes the panel, shut for a time that grows with the number of cards.
 */
using ConfigData;

namespace GamePlay.Panel;

/// <summary>Shows the cards that a weapon's new level brings into battle.</summary>
public sealed class UIWeaponUnlockLearnPanel : UIPanelBase
{
    const float CardInterval = 0.15f, LastCardTime = 0.5f;

    /// <summary>
    /// Quality picks the prefab. A card of a quality without an entry makes the lookup in Add
    /// throw, so a new quality needs its prefab here.
    /// </summary>
    static readonly Dictionary<EQuality, string> CARD_PREFAB_DIC = new()
    {
        [EQuality.Quality3] = "CardQuality3", [EQuality.Quality4] = "CardQuality4", [EQuality.Quality5] = "CardQuality5",
    };

    [Child] UICustomGroupLogic goCardGroup = null!;
    [Child] MButton btnMask = null!;

    public override string PrefabPath => "Weapon/UIWeaponUnlockLearnPanel";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;

    public override void Awake() => BindClick(btnMask, CloseSelfPanel);

    public override void OnOpen(object[] args)
    {
        (List<int> unlocked, List<int> extended, List<int> related) = (OpenData)args[0];
        // Counted before anything is added, because each item is told the total along with its own
        // index, which runs on across the three lists.
        int count = unlocked.Count + extended.Count + related.Count, index = 0;
        goCardGroup.ClearAllItem();
        foreach (int card in unlocked) Add(card, false, false);
        foreach (int card in extended) Add(card, true, false);
        foreach (int card in related) Add(card, false, true);
        btnMask.Interactable = false;
        // With 3 cards the mask opens after 3 * 0.15 + 0.5 = 0.95 seconds.
        StartSingleTimer(count * CardInterval + LastCardTime, () => btnMask.Interactable = true);

        void Add(int card, bool isExtended, bool isRelated)
        {
            BattleLearn.Data row = BattleLearn.Get(card)!;
            goCardGroup.AddItem<UIWeaponUnlockLearnItem>(CARD_PREFAB_DIC[row.Quality])!.Show(row, index++, count, isExtended, isRelated);
        }
    }

    public override void OnClose() { }

    /// <param name="unlocked">Ids of new cards.</param>
    /// <param name="extended">Cards that can be taken more often.</param>
    /// <param name="related">Cards that go with them.</param>
    public readonly record struct OpenData(List<int> unlocked, List<int> extended, List<int> related);
}
