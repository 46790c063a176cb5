namespace GamePlay.Panel;

/// <summary>
/// The fund of an event: a track of rewards that opens as the player gets on in the event. Everybody has those of the free pass, and more with the one for
/// sale. Opened with the fund's feature.
/// </summary>
public sealed class UIActivityFund : UIPanelBase
{
    [Child] UITop goTop = null!;
    [Child] UIActivityFundType PassDice = null!, PassPVP = null!, PassPetLottery = null!;

    public override string PrefabPath => "ActivityFund/UIActivityFund";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;

    public override void OnOpen(object[] args)
    {
        EFunction fund = (EFunction)args[0];
        goTop.Init(UIActivityFundConfig.All[fund].Moneys, false);
        foreach ((EFunction func, UIActivityFundType track) in (ReadOnlySpan<(EFunction, UIActivityFundType)>)
            [(EFunction.DiceFund, PassDice), (EFunction.PVPFund, PassPVP), (EFunction.PetLotteryPass, PassPetLottery)])
        {
            track.SetActive(func == fund);
            if (func == fund) track.SetType(UIActivityFundConfig.All[fund]);
        }
    }

    public override void OnClose() { }
}
