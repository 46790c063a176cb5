namespace GamePlay.Panel;

/// <summary>The languages. A touch changes to one at once.</summary>
public sealed class UILanguagePanel : UIPanelBase
{
    readonly Dictionary<LanguageType, MButton> btnDic = [];

    public override string PrefabPath => "Setting/UILanguagePanel";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new() { [MessageConst.ChangeLanguage] = RefreshCurLang };

    public override void Awake()
    {
        MComponent.GetComp<MButton>("goMask", CloseSelfPanel);
        foreach (LanguageType language in Enum.GetValues<LanguageType>())
            btnDic[language] = MComponent.GetComp<MButton>("btn_" + LocalizationManager.GetCountryCode(language), () => OnLanguageChange(language))!;
    }

    public override void OnOpen(object[] args) => RefreshCurLang(args);

    public override void OnClose() { }

    public void RefreshCurLang(object[] args)
    {
        foreach ((LanguageType language, MButton button) in btnDic)
            button.Owner.Find("root/select")!.SetActive(language == LocalizationManager.CurrentLanguageType);
    }

    void OnLanguageChange(LanguageType language)
    {
        LocalizationManager.SwitchLanguage(language);
        CloseSelfPanel();
    }
}
