namespace GamePlay.Battle;

/// <summary>A block that is gone for good once it is open.</summary>
public sealed class MapBlockBarrier : MapBlock
{
    protected override void OnUnlocked()
    {
        AudioMgr.Instance.PlaySound("ladder");
        MessageCenter.Broadcast(MessageConst.BattleBlockUnlockFinish, [id]);
        base.OnUnlocked();
    }
}
