/*
 * Shows one cell's reward by icon, quality background and amount. Init settles moneyId, which a
 * click hands to UIMoneyInfo with jumping off; OnFall plays a short dip on the object whose scale
 * Init resets.
 */
using ConfigData;
using Engine.Tweens;

namespace GamePlay.Panel;

/// <summary>A cell of the dice board, with what it gives.</summary>
public sealed class UIDiceBoardItem : UIItemBase
{
    const float Dip = 0.8f, DipTime = 0.1f;
    const EQuality EmptyQuality = EQuality.Quality3;

    [Child] UIImageItem imgBG = null!, imgIcon = null!;
    [Child] UINumText txtNum = null!;
    [Child] SceneObject goShipCell = null!;
    [Child] MButton btnItem = null!;
    int moneyId;

    public override void Awake()
    {
        BindClick(btnItem, OnClick);
    }

    /// <param name="isShortCut">Here the ship waits, and nothing lies.</param>
    public void Init(DiceBoard.Data data, bool isShortCut)
    {
        // An id of 0 or below means an empty cell: no icon, the Quality3 background, and OnClick
        // does nothing.
        moneyId = isShortCut ? (int)MoneyType.DiceShortCut : data.Reward.x;
        MoneyConfig.Data? money = moneyId > 0 ? MoneyConfig.Get(moneyId) : null;
        int num = DiceGameManager.GetMoneyNum(data);
        goShipCell.SetActive(isShortCut);
        imgBG.SetImage(Constants.QUALITY_DICE_BG_DIC[money?.Quality ?? EmptyQuality], false);
        imgIcon.SetImage(isShortCut ? null : money?.Icon, false);
        txtNum.SetNum(num, "x{0}", true);
        txtNum.SetActive(num > 1);
        ItemObj!.LocalScale = Vector2.One;
    }

    /// <summary>The piece or the ship has come here.</summary>
    public void OnFall()
    {
        // A second landing within the 0.2 seconds of a dip would otherwise leave two tweens
        // pulling at one scale.
        Tween.Kill(ItemObj!);
        Tween.Sequence(ItemObj).Then(Tween.Scale(ItemObj!, Dip, DipTime)).Then(Tween.Scale(ItemObj!, 1, DipTime));
    }

    public override void Destroy() => Tween.Kill(ItemObj!);

    void OnClick()
    {
        if (moneyId > 0) UIMoneyInfo.Show(moneyId, false);
    }
}
