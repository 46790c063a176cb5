using Engine.Tweens;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>A banner at the upper edge that shows messages one after the other. Between them it stays open, out of sight.</summary>
public sealed class UITopTip : UIPanelBase
{
    /// <summary>Seconds in which a banner slides in.</summary>
    const float movedt = 0.5f;

    /// <summary>Seconds in which a banner fades.</summary>
    const float alphadt = 0.3f;
    const float alphaDelayDt = 1;

    /// <summary>Seconds after which the next banner may take its place.</summary>
    const float popTime = 1.2f;

    static readonly Vector2 Hidden = new(0, 150);

    readonly List<string> messages = [];
    [Child] Text text = null!;
    [Child] CanvasGroup group = null!;

    /// <summary>Seconds since the last banner. The first one has nothing to wait for.</summary>
    float time = 10;

    public override string PrefabPath => "Common/UITopTip";
    public override EUIGroupType UIGroupType => EUIGroupType.Top;
    public override int SortingOrder => 20001;

    /// <summary>The screens below go on: a tip never closes, and must not keep them waiting for that.</summary>
    public override bool NoPauseOther => true;

    public static void Show(string context) => UIManager.Instance.OpenPanelSync<UITopTip>(context);

    public static void NoEnoughMoney(int moneyId) => Show(Utils.FormatLanguage("UITipScript5", MoneyManager.GetMoneyName(moneyId)));

    public override void Awake()
    {
        group.Owner.Rect!.AnchoredPosition = Hidden;
    }

    public override void OnOpen(object[] args) => OnRefresh(args);

    public override void OnRefresh(object[] args) => messages.Add(args is [string context, ..] ? context : "");

    public override void Update(float elapseSeconds)
    {
        time += elapseSeconds;
        if (time <= popTime || messages.Count == 0) return;
        time = 0;
        string message = messages[0];
        messages.RemoveAt(0);
        ShowMessage(message);
    }

    public override void OnClose() => StopMoving();

    void ShowMessage(string message)
    {
        text.Content = message;
        StopMoving();
        group.Owner.Rect!.AnchoredPosition = Hidden;
        group.Alpha = 1;
        Tween.MoveAnchored(group.Owner.Rect, new(Tween.Free, -30), movedt);
        Tween.Fade(group, 0, alphadt).Delay(movedt + alphadt + alphaDelayDt);
    }

    void StopMoving()
    {
        Tween.Kill(group);
        Tween.Kill(group.Owner);
    }
}
