using ConfigData;

namespace ContentBuilder.Check;

/// <summary>The constants that code relies on.</summary>
static class GlobalCheck
{
    public static void Run(Content content)
    {
        if (content.Require<Global.Data>(0, "no game without its constants") is not { } global) return;
        foreach (Column column in Column.Of(typeof(Global.Data)).Where(column => column.Type == typeof(EQuality)))
            content.Unless(global, (EQuality)column.Get(global)! > 0, $"{column.Name} must be above 0, or the bar has no picture");
        content.Unless(global, global.SearchPointPoolCount == 1, "SearchPointPoolCount must be 1, as search points have one list of pools");
        content.Unless(global, global.QualityMax is > 0 and <= 7, "QualityMax must be from 1 to 7");
        content.Unless(global, global.BagDefaultCount + global.BagAddMax <= global.BagWidth * global.BagHeight,
            "the bag has fewer cells than BagDefaultCount and BagAddMax open");
        content.Unless(global, global.StoneSlotUnlockPrice.Length == 6, "StoneSlotUnlockPrice needs six prices");
        content.Unless(global, global.PvpFailScore < 0, "PvpFailScore must be below 0, as it is added");
        foreach (PvpDiffGroup.Data lineUp in content.Rows<PvpDiffGroup.Data>())
            content.Unless(lineUp, lineUp.DiffId.Length == global.PvpPlayerCount - 1, $"DiffId must name {global.PvpPlayerCount - 1}, as PvpPlayerCount says");
        content.Unless(global, global.PetLotteryMaxRewardIndex.All(index => index >= 0 && index < global.PetLotteryReward.Length),
            "PetLotteryMaxRewardIndex points outside of PetLotteryReward");
        content.Unless(global, global.PlayerLvUpRewardMoney.All(reward => reward.x != 10000), "PlayerLvUpRewardMoney can't pay with experience");
        content.Positive(global, global.PowerAutoAddTime);
        content.Positive(global, global.PowerAutoAddNum);
        content.Positive(global, global.BlockCostMoneySpeed);
        content.Positive(global, global.PowerExchangeBuyCost.Length);
    }
}
