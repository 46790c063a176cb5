namespace GamePlay.Panel;

/// <summary>What an event's fund is made of, a track of rewards with a free pass and one for sale.</summary>
/// <param name="PassIds">The free pass and the one for sale.</param>
/// <param name="Moneys">What the top bar shows.</param>
/// <param name="Event">The event with which it ends; none for one that stays.</param>
/// <param name="Place">Under which name the publisher knows the offer.</param>
/// <param name="Goal">The text that says what its steps count, where no picture does.</param>
public sealed record UIActivityFundConfig(List<int> PassIds, MoneyType[] Moneys, EFunction Event, PurchaseType? Place, string? Goal = null)
{
    public static readonly Dictionary<EFunction, UIActivityFundConfig> All = new()
    {
        [EFunction.DiceFund] = new(DiceGameManager.LEVEL_PASS_IDS, [MoneyType.Shell], EFunction.DiceGame, PurchaseType.Dice),
        [EFunction.PVPFund] = new(RobotDataManager.LEVEL_PASS_IDS, [MoneyType.Gem], EFunction.None, null),
        [EFunction.PetLotteryPass] = new(PetManager.LEVEL_PASS_IDS, [MoneyType.PetEventDrawTicket, MoneyType.PetEventPoints, MoneyType.PetSoul],
            EFunction.PetLottery, PurchaseType.PetLotteryPass, "AvatarDays"),
    };

    /// <summary>How long the event still lasts.</summary>
    public string RemainTime => LimitedTimeActivityManager.Instance.GetActivityOpenStatus(Event)
        ? Utils.FormatTime((int)(LimitedTimeActivityManager.Instance.GetFinishTime(Event) - Utils.GetTime())) : "--:--";
}
