using ConfigData;
using GamePlay.Manager;

namespace ContentBuilder.Check;

/// <summary>Rows that the game reads for everybody, without asking whether they are there. To take a feature away, lock it in FunctionUnlock.</summary>
static class NeedCheck
{
    const int HoursOfDay = 24;

    static readonly EPrivilegeCardType[] Cards =
    [
        EPrivilegeCardType.EveryDay, EPrivilegeCardType.AvoidAd, EPrivilegeCardType.AvoidAdMonth, EPrivilegeCardType.Month,
        EPrivilegeCardType.LifeTime, EPrivilegeCardType.LifeTimeDiscount, EPrivilegeCardType.StarterPack,
    ];

    public static void Run(Content content)
    {
        foreach (EPrivilegeCardType card in Cards) content.Require<VipCard.Data>(card, "the store shows this card");
        for (int box = 1; box <= 2; box++)
        {
            content.Require<StoneStore.Data>(box, "the store shows two boxes of stones");
            content.Require<EquipStore.Data>(box, "the store shows two boxes of pieces");
        }
        for (int hour = 0; hour < HoursOfDay; hour++) content.Require<ActivityTimeDelta.Data>(hour, "each hour of the day has its row");
        foreach (EEquipPart part in Enum.GetValues<EEquipPart>().Where(static part => part >= EEquipPart.All)) content.Require<Part.Data>(part, "the gear screen shows this part");
        content.Require<EquipStage.Data>(1, "each piece of equipment begins in it");
        for (int cell = 1; cell <= DiceGameManager.OUT_COUNT; cell++) content.Require<DiceBoard.Data>(cell, "the dice game's board has this cell");
        content.Require<AvatarHead.Data>(1, "new players begin with it");
        content.Require<AvatarFrame.Data>(1, "new players begin with it");
        RequireAny<ChapterPack.Data>(content);
        RequireAny<CouponStore.Data>(content);
        RequireAny<ModTask.Data>(content);
        RequireAny<WeaponSupplyGroup.Data>(content);
    }

    static void RequireAny<TRow>(Content content) where TRow : Row
    {
        if (!content.Rows<TRow>().Any()) content.ReportTable<TRow>("the game can't do without any row");
    }
}
