using Engine.Tweens;

namespace GamePlay.Panel;

// A roll from the die to the reward, and rolls that follow one another by themselves. The manager keeps the books; this shows them.
public sealed partial class UIDiceGame
{
    const float ShipStep = 0.15f, ShipLeaves = 0.4f, RewardTime = 2;

    /// <summary>Seconds of a press after which the ring of the automatic rolls begins to fill: a short one isn't meant to start them.</summary>
    const float HoldStart = 0.3f;

    int curBoardIndex, rollStep, rolled;
    bool isMoving, isAutoing, playedLongTouchAudio;

    /// <summary>Closes the reward while rolls go on by themselves.</summary>
    Timer? timerAutoGetReward;

    void StartRoll()
    {
        if (isMoving || !CanPay) return;
        isMoving = true;
        RefreshRollStateShow();
        rolled = rollStep = Manager.Roll(Ratio);
        AudioMgr.Instance.PlaySound("ui_dice1");
        animDice.Play("run");
        StartSingleTimer(animDice.State!.Length, () =>
        {
            animDice.Play("idle");
            PlayChessMove();
        });
    }

    void ShowFace() => imgDiceFace.SetImage($"{Pictures}Dice_{rolled}.png", false);

    void PlayChessMove()
    {
        curBoardIndex = curBoardIndex % DiceGameManager.OUT_COUNT + 1;
        rollStep--;
        animChess.Play("run");
        Tween.MoveLocal(goChess, CellPlace(curBoardIndex), animChess.State!.Length)
            .Ease(Engine.Animation.Ease.Linear).OnComplete(rollStep > 0 ? PlayChessMove : GetBoardReward);
    }

    void OnChessFall()
    {
        AudioMgr.Instance.PlaySound("ui_dice2");
        StepOn(curBoardIndex);
    }

    /// <summary>The stone dips, and water sprays.</summary>
    void StepOn(int cell)
    {
        boardItemList[cell].OnFall();
        splash.Owner.LocalPosition = CellPlace(cell);
        splash.Owner.SetActive(true);
        splash.Play();
    }

    void GetBoardReward()
    {
        animChess.Play("idle");
        int landed = curBoardIndex;
        CommonRewardData reward = Manager.Land();
        if (Manager.BoardIndex != landed && DiceGameManager.GetShipWay() is [.., var shore] && shore.ID == Manager.BoardIndex)
        {
            RideShip(reward);
            return;
        }
        // A new run may have begun meanwhile, and the piece stands beside the board again.
        if (Manager.BoardIndex != landed) PutChess(Manager.BoardIndex);
        FinishRoll(reward);
    }

    void RideShip(CommonRewardData reward)
    {
        goChess.SetActive(false);
        goShip.SetActive(true);
        goShip.LocalPosition = goChess.LocalPosition;
        animShip.Play("born");
        Tween ride = Tween.Sequence(goShip).Then(Tween.Wait(null, animShip.State!.Length)).Then(() => animShip.Play("run"));
        foreach (ConfigData.DiceBoard.Data cell in DiceGameManager.GetShipWay())
            ride = ride.Then(Tween.MoveLocal(goShip, CellPlace(cell.ID), ShipStep).Ease(Engine.Animation.Ease.Linear).OnComplete(() =>
            {
                StepOn(cell.ID);
                if (cell.Reward.x == (int)MoneyType.Shell) FlyShells(cell.Reward.y, goShip.Position);
            }));
        ride.Then(() => animShip.Play("die")).Then(Tween.Wait(null, ShipLeaves)).OnComplete(() =>
        {
            goShip.SetActive(false);
            PutChess(Manager.BoardIndex);
            TakeShells(reward);
            FinishRoll(reward);
        });
    }

    void FinishRoll(CommonRewardData reward)
    {
        isMoving = false;
        RefreshRollStateShow();
        if (openUIList.Count == 0 && TakeShells(reward) is { } shells) FlyShells(shells.num, goChess.Position);
        else RefreshFund(false);
        bool isShown = openUIList.Count == 0 && !reward.IsEmpty;
        if (isShown) UICommonReward.Show(reward);
        if (!isAutoing) return;
        if (isShown) timerAutoGetReward = StartSingleTimer(RewardTime, ClosePanel<UICommonReward>);
        else AutoRollAgain();
    }

    /// <summary>Takes the shells out of a reward; null when it has none.</summary>
    static MoneyData? TakeShells(CommonRewardData reward)
    {
        MoneyData? shells = reward.moneyList.Find(static money => money.id == (int)MoneyType.Shell);
        if (shells != null) reward.moneyList.Remove(shells);
        return shells;
    }

    void AutoRollAgain()
    {
        if (!isAutoing || isMoving) return;
        if (CanPay) StartRoll();
        else StopAuto();
    }

    void StopAuto()
    {
        isAutoing = false;
        RefreshRollStateShow();
    }

    void OnLongPressRoll()
    {
        if (isMoving || !CanPay) return;
        isAutoing = true;
        effectAuto.SetActive(false);
        effectAuto.SetActive(true);
        AudioMgr.Instance.PlaySound("ui_dice4");
        StartRoll();
    }

    void OnRollKeepTimeChanged(float keepTime, float totalTime)
    {
        imgAutoProgress.Owner.SetActive(true);
        imgAutoProgress.FillAmount = Math.Clamp((keepTime - HoldStart) / (totalTime - HoldStart), 0, 1);
        if (keepTime < HoldStart || playedLongTouchAudio) return;
        playedLongTouchAudio = true;
        AudioMgr.Instance.PlaySound("ui_dice3");
    }

    void OnRollTouchEnd()
    {
        playedLongTouchAudio = false;
        imgAutoProgress.Owner.SetActive(false);
    }

    /// <summary>Shows the buttons for a roll that waits or goes on. Nobody leaves while the piece is on its way.</summary>
    void RefreshRollStateShow()
    {
        StopTimer(timerAutoGetReward);
        timerAutoGetReward = null;
        bool isIdle = !isMoving && !isAutoing;
        btnClose.Allow(isIdle);
        btnRoll.Owner.SetActive(isIdle);
        btnMoving.Owner.SetActive(!isIdle);
        btnMoving.Allow(isAutoing);
        imgMoving.SetImage(isAutoing ? BTN_BIG_AUTO : BTN_BIG_IDLE, false);
        goAuto.SetActive(isAutoing);
        ShowTip();
    }

    void OnPanelOpen(object[] args)
    {
        if (args is not [Type panel] || Array.IndexOf(IGNORE_OPEN_PANEL, panel) >= 0) return;
        // The board's own rewards don't cover it.
        if (openUIList.Count > 0 || panel != typeof(UICommonReward)) openUIList.Add(panel);
    }

    void OnPanelClose(object[] args)
    {
        if (args is not [Type panel]) return;
        openUIList.Remove(panel);
        // Only a reward holds up the rolls, also when a window that was on its way has come beside it.
        if (!UIManager.Instance.IsPanelOpen<UICommonReward>()) AutoRollAgain();
    }

    void PutChess(int cell)
    {
        curBoardIndex = cell;
        goChess.SetActive(true);
        animChess.Play("idle");
        goChess.LocalPosition = CellPlace(cell);
    }

    Vector2 CellPlace(int cell) => boardItemList.TryGetValue(cell, out UIDiceBoardItem? item) ? item.ItemObj!.LocalPosition : goStartPoint.LocalPosition;
}
