namespace GamePlay.Panel;

/// <summary>The fund of an event, with one pass for sale. Opened with its feature.</summary>
public sealed class UIActivityFund : UIPanelBase
{
    public override string PrefabPath => "ActivityFund/UIActivityFund";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;

    public override void OnOpen(object[] args)
    {
        EFunction fund = (EFunction)args[0];
        BindItem<UITop>("goTop")!.Init(UIActivityFundConfig.All[fund].Moneys, false);
        foreach ((EFunction func, UIActivityFundConfig config) in UIActivityFundConfig.All)
        {
            MComponent.GetObj<SceneObject>(config.Key)!.SetActive(func == fund);
            if (func == fund) BindItem<UIActivityFundType>(config.Key)!.SetType(config);
        }
    }

    public override void OnClose() { }
}
