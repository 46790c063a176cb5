using GamePlay.Battle;

namespace GamePlay.Panel;

/// <summary>Opens the bag, and warns while something lies at the hero's feet that doesn't fit in.</summary>
public sealed class UIBattleBagRoot : UIItemBase
{
    [Child] SceneObject goBagFull = null!;
    [Child("goBagUnlock")] MButton btnBagUnlock = null!;
    PlayerBagState bag = null!;

    /// <summary>Things that wait for room.</summary>
    int fullCount;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new()
    {
        [MessageConst.BagFullStart] = OnBagFullStart,
        [MessageConst.BagFullFinish] = OnBagFullFinish,
        [MessageConst.UnlockBag] = OnUnlockBag,
    };

    public override void Awake()
    {
        uiObj!.Get<MButton>()!.Clicked = OnClickBag;
        BindClick(btnBagUnlock, OnClickBag);
    }

    public void Init()
    {
        bag = (PlayerBagState)BattleManager.Instance.units.GetPlayerChar()!.bagState;
        goBagFull.SetActive(false);
    }

    void OnClickBag() => OpenPanel<UIBattleBagPanel>();

    void OnBagFullStart(object[] args)
    {
        fullCount++;
        goBagFull.SetActive(true);
        btnBagUnlock.Owner.SetActive(!bag.IsAllUnlock);
    }

    void OnBagFullFinish(object[] args)
    {
        fullCount = Math.Max(fullCount - 1, 0);
        if (fullCount == 0) goBagFull.SetActive(false);
    }

    void OnUnlockBag(object[] args)
    {
        // There is room now for all that waited. Each thing reports that later, and counts no more.
        fullCount = 0;
        goBagFull.SetActive(false);
    }
}
