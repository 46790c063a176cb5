using Engine.UI;
using Engine.UI.Controls;

namespace GamePlay.Panel;

/// <summary>The content of a message box: title, text, the buttons that the caller wants, and some extras.</summary>
public sealed class UIMessageBoxItem : UIItemBase
{
    const int GemMoneyId = 6;

    public record struct OpenData
    {
        public string title;
        public string content;

        /// <summary>The keys of the buttons to show, from left to right.</summary>
        public List<string> btnNameList;

        /// <summary>The buttons' labels; where one is missing the button keeps its own.</summary>
        public List<string>? btnDesList;

        /// <summary>Gets the key of what was pressed.</summary>
        public Action<string>? callback;

        /// <summary>A yes costs something, if only all progress: see <see cref="EnterKey"/>.</summary>
        public bool hasPrice;

        /// <summary>What a yes takes is lost for good: then "no" is the golden button, which means "go on" everywhere.</summary>
        public bool isYesRed;

        public bool hasToggle;
        public bool isToggleOn;
        public string? strToggle;
        public Action<bool>? onToggleChanged;
        public bool showNoAd;
        public bool canClickBg;
        public bool showBtnClose;
        public bool showGem;
    }

    [Child] Text txt_tittle = null!, txt_content = null!, txtToggle = null!;
    [Child] Toggle toggle = null!;
    [Child] MButton btn_close = null!, btn_topGem = null!;
    MButton background = null!;
    [Child] SceneObject btns = null!, goNoAd = null!;
    [Child] UINoAdItem btnNoAd = null!;
    [Child] UITopMoneyItem moneyGem = null!;
    [Child] MButton btn_no = null!, btn_yes = null!, btn_gem = null!, btn_video_yes = null!;

    public override void Awake()
    {
        background = uiObj!.Get<MButton>()!;
        BindClick(btn_topGem, () => UIMgr.OpenPanel<UIStoreDiamond>());
    }

    public void Open(OpenData data)
    {
        AudioMgr.Instance.PlaySound("ui_tips");
        Action<string> callback = data.callback ?? (static _ => { });
        txt_tittle.Content = data.title;
        txt_content.Content = data.content;
        ShowButtons(data, callback);
        if (data.isYesRed) SwapLooks(btn_no, btn_yes);
        btn_yes.Get<EnterKey>()!.hasPrice = data.hasPrice;
        background.Enabled = data.canClickBg;
        background.Clicked = () => callback("mask_close");
        BindClick(btn_close, () => callback(nameof(btn_close)));
        btn_close.Owner.SetActive(data.showBtnClose);
        moneyGem.SetActive(data.showGem);
        if (data.showGem) moneyGem.SetMoneyType(GemMoneyId);
        ShowToggle(data);
        goNoAd.SetActive(data.showNoAd);
        if (data.showNoAd) btnNoAd.SetActive(true);
    }

    void ShowButtons(OpenData data, Action<string> callback)
    {
        foreach (SceneObject button in btns.Children) button.SetActive(false);
        for (int i = 0; i < data.btnNameList.Count; i++)
        {
            string name = data.btnNameList[i];
            BindClick(ButtonOf(name), () => callback(name));
            SceneObject button = ButtonOf(name).Owner;
            button.SetActive(true);
            button.SetAsLastSibling();
            if (data.btnDesList?.ElementAtOrDefault(i) is not { } label) continue;
            Text text = button.Find("root/txtDes")!.Get<Text>()!;
            Utils.ClearLang(text);
            text.Content = label;
        }
    }

    static void SwapLooks(MButton one, MButton other)
    {
        (Image face, Text label) = Look(one);
        (Image otherFace, Text otherLabel) = Look(other);
        (face.Sprite, otherFace.Sprite) = (otherFace.Sprite, face.Sprite);
        (label.EdgeColor, otherLabel.EdgeColor) = (otherLabel.EdgeColor, label.EdgeColor);

        static (Image, Text) Look(MButton button) => (button.Owner.Find("root")!.Get<Image>()!, button.Owner.Find("root/txtDes")!.Get<Text>()!);
    }

    MButton ButtonOf(string name) => name switch
    {
        nameof(btn_yes) => btn_yes,
        nameof(btn_gem) => btn_gem,
        nameof(btn_video_yes) => btn_video_yes,
        _ => btn_no,
    };

    /// <summary>Sets the toggle before anybody listens to it.</summary>
    void ShowToggle(OpenData data)
    {
        toggle.Changed = null;
        toggle.Owner.SetActive(data.hasToggle);
        if (!data.hasToggle) return;
        toggle.IsOn = data.isToggleOn;
        txtToggle.Content = data.strToggle ?? "";
        toggle.Changed = data.onToggleChanged;
    }
}
