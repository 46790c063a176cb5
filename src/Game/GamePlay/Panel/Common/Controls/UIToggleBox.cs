using Engine.UI;
using Engine.UI.Controls;

namespace GamePlay.Panel;

/// <summary>A yes or no, with "don't ask again".</summary>
public sealed class UIToggleBox : UIPanelBase
{
    public record struct OpenData
    {
        public string title;
        public string content;
        public string toggle;
        public bool toggleOn;
        public Action<bool>? onToggleChanged;
        public Action? onYes;
        public Action? onNo;

        /// <summary>Changes nothing: a touch beside the box never closes it.</summary>
        public bool clickNoClose;
    }

    [Child] Text txtTitle = null!, txtContent = null!, txtToggle = null!;
    [Child] Toggle toggle = null!;
    [Child] MButton btnOk = null!, btnNo = null!;
    OpenData openData;

    public override string PrefabPath => "Common/UIToggleBox";
    public override EUIGroupType UIGroupType => EUIGroupType.Top;

    public static void Show(OpenData openData) => UIManager.Instance.OpenPanel<UIToggleBox>(openData);

    /// <summary>Asks before gems are spent, and says for what. The wish not to be asked again counts also with "no".</summary>
    public static void CostMoney(int id, int num, string goods, Action onYes) => Show(new()
    {
        title = Utils.GetLanguage("UIToggleBox1"),
        content = $"<color=#FFD93B>{goods}</color>\n{Utils.FormatLanguage("UIToggleBox2", num, MoneyManager.GetMoneyName(id))}",
        toggle = Utils.GetLanguage("UIToggleBox3"),
        onToggleChanged = isOn => AccountManager.Instance.NoToggleCostGemNotice = isOn,
        onYes = onYes,
    });

    public override void Awake()
    {
        BindClick(btnOk, OnYes);
        BindClick(btnNo, OnNo);
    }

    public override void OnOpen(object[] args)
    {
        openData = (OpenData)args[0];
        txtTitle.Content = openData.title;
        txtContent.Content = openData.content;
        txtToggle.Content = openData.toggle;
        toggle.IsOn = openData.toggleOn;
        toggle.Changed = openData.onToggleChanged;
        AudioMgr.Instance.PlaySound("ui_tips");
    }

    public override void OnClose() => toggle.Changed = null;

    /// <summary>Closes first: whatever comes of the answer, it is given once.</summary>
    void OnYes()
    {
        CloseSelfPanel();
        openData.onYes?.Invoke();
    }

    void OnNo()
    {
        openData.onNo?.Invoke();
        AudioMgr.Instance.PlaySound("ui_close");
        CloseSelfPanel();
    }
}
