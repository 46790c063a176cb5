using ConfigData;

namespace GamePlay.Manager;

// Draws from the boxes of pieces to wear.
public sealed partial class ShopManager
{
    /// <summary>One draw: a piece or, from the plain pool, money. Null when no piece fits.</summary>
    /// <param name="store">The box.</param>
    /// <param name="must">It is the draw that gives something better for sure.</param>
    /// <param name="partList">The parts to choose from; all when there are none.</param>
    public static RandomData? GetEquipStoreReward(EquipStore.Data store, bool must, List<EEquipPart> partList)
    {
        List<RandomData> prizes = must
            ? [.. store.MustEquipTemplateIds.Select((id, i) => Piece(id, store.MustWeights[i]))]
            :
            [
                .. store.EquipTemplateIds.Select((id, i) => Piece(id, store.Weights[i])),
                .. store.OtherMoneyID.Select((id, i) => new RandomData { id = id, type = RandomType.Item, weight = store.OtherMoneyWeights[i], num = store.OtherMoneyNum[i] }),
            ];
        if (partList.Count > 0)
            prizes.RemoveAll(prize => prize.type != RandomType.Equip || !partList.Contains(Equip.Get(EquipTemplate.Get(prize.id)!.EquipId)!.Part));
        return prizes.Count == 0 ? null : RandomUtils.WeightedRandom([.. prizes.Select(static prize => new WeightedItem<RandomData>(prize, prize.weight))]);
    }

    static RandomData Piece(int templateId, int weight) => new() { id = templateId, type = RandomType.Equip, weight = weight, num = 1 };
}
