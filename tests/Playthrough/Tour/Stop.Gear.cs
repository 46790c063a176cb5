using GamePlay.Manager;
using GamePlay.Panel;

namespace Playthrough;

// The tab "Gear".
sealed partial record Stop
{
    /// <summary>Improves what he can, and tries another set of stones.</summary>
    static async Task ImproveGear(Visitor visitor)
    {
        await Outfitter.Visit(visitor);
        await visitor.Open<UIEquipPart>("equipDressed0");
        await visitor.BackTo<UIEquip>();
        foreach (int set in (int[])[2, 1])
        {
            await visitor.Tap($"plan{set - 1}");
            await visitor.Until(() => StoneManager.Instance.StonePlan == set, $"set {set} didn't open");
        }
        await visitor.Tap("uiEquipSwitch", 1);
        await visitor.Open<UIEquipMerge>("btn_equipMerge");
        await visitor.BackTo<UIEquip>();
    }

    /// <summary>Wears the first of the pieces that a box has given him.</summary>
    static async Task PutOnPiece(Visitor visitor)
    {
        int worn = EquipManager.Instance.GetDressedEquipDatas().Count;
        await visitor.Open<UIEquip>("ButtonEquip");
        await visitor.Tap("uiEquipSwitch", 1);
        await visitor.Open<UIEquipDetail>("EquipItem");
        await visitor.Tap("btn_dressed");
        await visitor.Until(() => EquipManager.Instance.GetDressedEquipDatas().Count > worn, "the piece isn't worn");
        await visitor.BackTo<UIEquip>();
    }
}
