using ConfigData;
using Engine.Tweens;
using Engine.UI;
using GamePlay.Battle;

namespace GamePlay.Panel;

/// <summary>Slides in with what has just gone into the bag. The next thing takes its place.</summary>
public sealed class UIBattleBagTipRoot : UIItemBase
{
    /// <summary>The place in the ground above the battery, to which the hero never gets.</summary>
    const float Height = 320;

    /// <summary>The place in a match, which has no battery, and opponents who come down as far as the controls.</summary>
    const float MatchHeight = 278;

    /// <summary>The number of cells that fit here: a picture is as large as its cells in the bag.</summary>
    const float MostCells = 1.2f;

    const float SlideTime = 1, StayTime = 3;

    [Child] Text txtName = null!, txtDesc = null!;
    [Child] UIMoneyIcon goIcon = null!;
    Timer? t;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new() { [MessageConst.BattleBagAddItem] = OnBattleBagAddItem };

    void OnBattleBagAddItem(object[] args)
    {
        BattleMoney.Data row = (BattleMoney.Data)args[0];
        txtName.Color = Color.TryParse(Quality.Get(row.Quality)!.LearnColor, out Color color) ? color : new(0, 0, 0, 0);
        txtName.Content = Utils.GetLanguage(row.Name!);
        txtDesc.Content = BattleBagManager.GetBattleMoneyDesc(row.ID);
        goIcon.SetIcon(row);
        goIcon.ItemObj!.LocalScale = new(row.UIScale * MathF.Min(1, MostCells / Math.Max(row.Width, row.Height)));

        StopTimer(t);
        Tween.Kill(RectTrans);
        RectTrans.AnchoredPosition = new(RectTrans.Width, BattleManager.Instance.data.BattleType == EBattleType.PVP ? MatchHeight : Height);
        SetActive(true);
        Tween.MoveAnchored(RectTrans, new(0, Tween.Free), SlideTime).OnComplete(() => t = StartSingleTimer(StayTime, SlideOut));
    }

    void SlideOut()
    {
        t = null;
        Tween.MoveAnchored(RectTrans, new(RectTrans.Width, Tween.Free), SlideTime).OnComplete(() => SetActive(false));
    }
}
