using ConfigData;

namespace GamePlay.Panel;

/// <summary>A card that a weapon's level has brought, with a mark when it was there before or goes with another one.</summary>
public sealed class UIWeaponUnlockLearnItem : UIItemBase
{
    [Child] SceneObject goExtend = null!, goRelated = null!;
    [Child] UIBattleLearnItem goCard = null!;

    public void Show(BattleLearn.Data row, int index, int allCount, bool isExtended, bool isRelated)
    {
        goExtend.SetActive(isExtended);
        goRelated.SetActive(isRelated);
        goCard.SetData(row, index, allCount, null);
    }
}
