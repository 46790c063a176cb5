namespace ConfigData;

/// <summary>Pets that fight beside the hero.</summary>
public class Pet : Table<Pet, int, Pet.Data>
{
    public class Data : Row
    {
        [Label("宠物ID")] public int Id;
        [Label("初始品质")] public EQuality InitQuality;
        [Label("名称"), TextKey] public string? Name;
        [Label("元素系")] public ESeriesType Series;
        [Label("移动方式")] public EMoveType MoveType;
        [Label("解锁方式")] public int UnlockType; // 0 owned from the start, else bought
        [Label("解锁消耗货币"), Key<MoneyConfig>] public Int2[] UnlockMoney = []; // money, amount
        [Label("升品货币"), Key<MoneyConfig>] public int QualityMoney;
        [Label("三选一对应的解锁品质")] public EQuality[] ChooseOpenQualitys = []; // quality that unlocks the cards at the same place below
        [Label("天赋三选一"), Key<BattleLearn>] public int TalentChooseId; // card that the hero always gets
        [Label("品质对应的玩家3选1ID组"), Key<BattleLearn>] public int[] OwnerChooseIds = []; // cards for the hero
        [Label("品质对应的3选1ID组"), Key<BattleLearn>] public int[] ChooseIds = []; // cards for the pet
        [Label("头像"), AssetPath] public string? Icon;
        [Label("模型"), AssetPath] public string? Model;
        [Label("站立动画名称")] public string? IdleName;
        [Label("对应的角色Id"), Key<Character>] public int CharId;

        /// <summary>The cards that the pet itself can learn.</summary>
        public List<PropertyUnlock> GetPropertyUnlocks() => Unlocks(ChooseIds);

        /// <summary>The cards that its owner can learn from it.</summary>
        public List<PropertyUnlock> GetPropertyOwnerUnlocks() => Unlocks(OwnerChooseIds);

        List<PropertyUnlock> Unlocks(int[] cards)
        {
            List<PropertyUnlock> unlocks = [];
            for (int i = 0; i < cards.Length && i < ChooseOpenQualitys.Length; i++)
                if (BattleLearn.Exist(cards[i]))
                    unlocks.Add(new() { unlockQuality = ChooseOpenQualitys[i], chooseId = cards[i], ownerChooseId = OwnerChooseIds.ElementAtOrDefault(i) });
            return unlocks;
        }
    }
}
