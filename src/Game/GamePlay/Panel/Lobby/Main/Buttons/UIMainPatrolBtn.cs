namespace GamePlay.Panel;

/// <summary>The patrol; a privilege card brings it a vehicle of its own.</summary>
public sealed class UIMainPatrolBtn : UIMainBtn
{
    [Child] SceneObject custom1 = null!, custom2 = null!;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new() { [MessageConst.PartialUseCardSkinChange] = OnSkinChange };

    public override void Refresh()
    {
        base.Refresh();
        if (powerManager.PatrolUseCardSkin && !purchaseManager.CheckSupremeOpen()) powerManager.PatrolUseCardSkin = false;
        OnSkinChange(MessageCenter.NoArgs);
    }

    public void OnSkinChange(object[] args)
    {
        custom1.SetActive(!powerManager.PatrolUseCardSkin);
        custom2.SetActive(powerManager.PatrolUseCardSkin);
    }
}
