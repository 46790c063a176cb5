using Engine.Tweens;
using Engine.UI;
using Engine.UI.Layouts;
using GamePlay.Battle;

namespace GamePlay.Panel;

/// <summary>A short text that rises over everything, stays about a second and fades. A new one takes the place of the old.</summary>
public sealed class UITip : UIPanelBase
{
    const float Stay = 1;

    /// <summary>How far it rises at first.</summary>
    const int FirstRise = 60;

    /// <summary>The distance from the upper edge at which a tip stands in a fight. It gives way down to the middle, and up to <see cref="Highest"/>.</summary>
    const int FromTop = 330;

    /// <summary>The least distance from the upper edge: above it are the controls.</summary>
    const int Highest = 190;

    [Child] Text text = null!;
    [Child] CanvasGroup group = null!;
    ScreenSign? sign;
    int offsetY;
    double duration; // the moment to leave; 0 when it is leaving or gone

    public override string PrefabPath => "Common/UITip";
    public override EUIGroupType UIGroupType => EUIGroupType.Top;
    public override int SortingOrder => 19000;

    /// <summary>Opens within the call, so that a second text in the same frame isn't lost.</summary>
    public static void Show(string context, int offsetY = 0) => UIManager.Instance.OpenPanelSync<UITip>(new OpenData(context, offsetY));

    public static void NoEnoughMoney(int moneyId, bool hasErrorSound, int offsetY = 0)
    {
        if (hasErrorSound) AudioMgr.Instance.PlaySound("ui_error");
        Show(Utils.FormatLanguage("UITipScript5", MoneyManager.GetMoneyName(moneyId)), offsetY);
    }

    public override void OnOpen(object[] args) => Show(args);

    public override void OnRefresh(object[] args) => Show(args);

    public override void Update(float elapseSeconds)
    {
        if (duration == 0 || Time.Elapsed < duration) return;
        duration = 0;
        Rise(80, 0.25f);
        Tween.Sequence(group).Then(Tween.Wait(group, 0.35f)).Then(Tween.Fade(group, 0, 0.8f)).OnComplete(CloseSelfPanel);
    }

    public override void OnClose()
    {
        Tween.Kill(group);
        Tween.Kill(group.Owner);
    }

    void Show(object[] args)
    {
        (text.Content, offsetY) = (OpenData)args[0];
        if (UIManager.Instance.IsPanelOpen<UIBattlePanel>()) PlaceInFight();
        Tween.Kill(group);
        group.Owner.LocalPosition = new(0, offsetY);
        Rise(FirstRise, 0.15f);
        group.Alpha = 0;
        Tween.Fade(group, 1, 0.2f);
        duration = Time.Elapsed + Stay;
    }

    void PlaceInFight()
    {
        Layout.Now();
        float top = uiObj!.Rect!.Height / 2;
        Vector2 home = new(0, offsetY + top - FromTop + FirstRise);
        sign ??= new(ESign.Notice, group.Owner.Rect!);
        sign.Add();
        offsetY = (int)(sign.Find(uiObj, home, Vector2.Zero, new(0, top - Highest)) ?? home).Y - FirstRise;
    }

    void Rise(int height, float seconds)
    {
        Tween.Kill(group.Owner);
        Tween.MoveLocal(group.Owner, new(Tween.Free, offsetY + height), seconds);
    }

    readonly record struct OpenData(string context, int offsetY);
}
