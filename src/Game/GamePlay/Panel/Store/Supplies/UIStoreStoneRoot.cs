using ConfigData;

namespace GamePlay.Panel;

/// <summary>The two boxes from which stones are drawn. They wait until the player has a use for stones.</summary>
public sealed class UIStoreStoneRoot : UIStoreRoot
{
    [Child] UIStoreStoneBox StoneBox1 = null!, StoneBox2 = null!;

    public void Init()
    {
        SetActive(FunctionUnlockMgr.Instance.IsUnlock(EFunction.Equip));
        StoneBox1.SetMainData(StoneStore.Get(1)!, ERewardVideoType.StoreStoneBox1);
        StoneBox2.SetMainData(StoneStore.Get(2)!, ERewardVideoType.StoreStoneBox2);
    }

    public override void Refresh()
    {
        StoneBox1.Refresh();
        StoneBox2.Refresh();
    }

    public override void Update(float elapseSeconds)
    {
        StoneBox1.Update(elapseSeconds);
        StoneBox2.Update(elapseSeconds);
    }
}
