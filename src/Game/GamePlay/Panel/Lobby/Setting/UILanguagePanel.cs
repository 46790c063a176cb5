/*
 * Lists the languages as buttons, each in a font for its own script, and marks the current one.
 * Awake ties each LanguageType value to the button at the same index. A click switches the
 * language and closes the panel; the ChangeLanguage message redraws the mark while the panel
 * listens.
 */
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>The languages. A touch changes to one at once.</summary>
public sealed class UILanguagePanel : UIPanelBase
{
    /// <summary>In the order of <see cref="LanguageType"/>.</summary>
    [Child("btn_en", "btn_fr", "btn_ja", "btn_zh", "btn_tw", "btn_ko", "btn_id", "btn_de", "btn_es", "btn_it", "btn_pt", "btn_ru")] MButton[] languages = [];
    [Child] MButton goMask = null!;

    public override string PrefabPath => "Setting/UILanguagePanel";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new() { [MessageConst.ChangeLanguage] = RefreshCurLang };

    public override void Awake()
    {
        BindClick(goMask, CloseSelfPanel);
        foreach (LanguageType language in Enum.GetValues<LanguageType>())
        {
            // The enum's number is the index, so each LanguageType value needs a button at that
            // place in the list above.
            MButton button = languages[(int)language];
            BindClick(button, () => OnLanguageChange(language));
            button.Owner.GetBelow<Text>()!.Font = LocalizationManager.FontOf(language);
        }
    }

    public override void OnOpen(object[] args) => RefreshCurLang(args);

    public override void OnClose() { }

    public void RefreshCurLang(object[] args)
    {
        // Sets the mark on all buttons, which also clears it from the previous language.
        for (int i = 0; i < languages.Length; i++)
            languages[i].Owner.Find("root/select")!.SetActive(i == (int)LocalizationManager.CurrentLanguageType);
    }

    void OnLanguageChange(LanguageType language)
    {
        LocalizationManager.SwitchLanguage(language);
        CloseSelfPanel();
    }
}
