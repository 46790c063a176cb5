namespace GamePlay.Panel;

/// <summary>The fund of an event, with one pass for sale. Opened with its feature.</summary>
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
