using Engine.Tweens;
using Engine.UI;
using GamePlay.Battle;

namespace GamePlay.Panel;

/// <summary>
/// Counts the attack from its old value to the new one. Opened with both; a change that comes before the first is seen joins it.
/// </summary>
public sealed class UIAtkUpdate : UIPanelBase
{
    const float CountTime = 0.5f, HoldTime = 0.5f;
    static readonly Color Better = new(0, 1, 0.013f), Worse = new(1, 0, 0.205f);

    [Child] SceneObject goAtkUpdate = null!;
    [Child] AnimEventRelease animEvent = null!;
    [Child] Text txtAtk = null!, txtDiff = null!;
    Tween tweener1, tweener2;

    /// <summary>The attack from which it counts, and the one that shows while it does.</summary>
    int lastAtk;

    /// <summary>The player has seen the first change.</summary>
    bool isStart;

    public override string PrefabPath => "UIEquip/UIAtkUpdate";
    public override EUIGroupType UIGroupType => EUIGroupType.Top;
    public override bool NoPauseOther => true;

    public override void OnOpen(object[] args) => OnRefresh(args);

    public override void OnRefresh(object[] args)
    {
        (int old, int now) = (OpenData)args[0];
        DLog.LogFormat("攻击力变化提示:{0}->{1}", lastAtk, old);
        Refresh(old, now);
    }

    public void Refresh(int newLastAtk, int newAtk)
    {
        StopCounting();
        if (lastAtk == 0 || isStart) lastAtk = newLastAtk;
        goAtkUpdate.Restart();
        txtDiff.Owner.SetActive(true);
        animEvent.SetOnEvent("start", () => ShowChange(newAtk - lastAtk), true);
        animEvent.SetOnEvent("update", () => CountTo(newAtk), true);
        animEvent.SetOnEvent("finish", CloseSelfPanel, true);
    }

    public override void OnClose() => StopCounting();

    void ShowChange(int change)
    {
        isStart = true;
        txtAtk.Content = FrameUtils.FormatNumber(lastAtk);
        txtDiff.Color = change > 0 ? Better : Worse;
        txtDiff.Content = (change > 0 ? "+" : "") + FrameUtils.FormatNumber(change);
    }

    void CountTo(int atk) => tweener1 = Tween.Count(txtAtk, lastAtk, atk, CountTime, number =>
    {
        lastAtk = number;
        txtAtk.Content = FrameUtils.FormatNumber(number);
    }).OnComplete(() => tweener2 = Tween.Wait(txtDiff, HoldTime).OnComplete(() => txtDiff.Owner.SetActive(false)));

    void StopCounting()
    {
        tweener1.Kill();
        tweener2.Kill();
    }

    public readonly record struct OpenData(int old, int now);
}
