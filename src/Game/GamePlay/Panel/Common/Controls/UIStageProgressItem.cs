/*
 * Fills one milestone from its stage data and leads clicks on the button and on the reward cell to
 * the same OnClick. There the stage's state decides between reporting its id to the callback and
 * opening the reward's info.
 */
using System.Globalization;
using Engine.UI;
using GamePlay.Battle;

namespace GamePlay.Panel;

/// <summary>A milestone with its reward, and the piece of the track that leads to it.</summary>
public sealed class UIStageProgressItem : UIItemBase
{
    [Child] UICommonItem? goItem = null;
    [Child] Text? txtPoint = null;
    [Child] SceneObject? goCanClaim = null, goClaimed = null;
    [Child] Image? imgProgress = null;
    [Child] MButton btnStage = null!;
    UIStageProgressBar.StageData? data;
    Action<int>? clickCallback;

    public override void Awake()
    {
        BindClick(btnStage, OnClick);
    }

    public void SetData(UIStageProgressBar.StageData data, float segmentFill, Action<int> clickCallback)
    {
        (this.data, this.clickCallback) = (data, clickCallback);
        // With openDetail off the cell opens no info by itself, so OnClick alone answers the
        // touch.
        goItem?.Show(data.reward, openDetail: false);
        goItem?.SetCallBack(0, (_, _) => OnClick());
        if (txtPoint != null) txtPoint.Content = data.point.ToString(CultureInfo.InvariantCulture);
        goCanClaim?.SetActive(data.state == UIStageProgressBar.EStageState.CanClaim);
        goClaimed?.SetActive(data.state == UIStageProgressBar.EStageState.Claimed);
        // The fill covers just the stretch from the previous milestone: between 10 and 30, a
        // progress of 15 gives 0.25.
        if (imgProgress != null) imgProgress.FillAmount = segmentFill;
    }

    /// <summary>Claims what can be claimed and explains the rest.</summary>
    void OnClick()
    {
        if (data == null) return;
        if (data.state == UIStageProgressBar.EStageState.CanClaim) clickCallback?.Invoke(data.id);
        else UIMoneyInfo.Show(data.reward.id, !BattleManager.Instance.inBattle);
    }
}
