namespace Game.Tests;

public sealed class ManagerEndTests
{
    /// <summary>Else the next player's game would hear the messages of this one, or show his records.</summary>
    [Fact]
    public void A_manager_that_fails_at_the_end_keeps_nothing_alive()
    {
        using GameWorld world = new();
        (Failing failing, WeaponManager later) = (Failing.Instance, WeaponManager.Instance);
        bool isHeard = false;
        MessageCenter.Register(MessageConst.CloudDataMerged, _ => isHeard = true);
        GameManager.ClearStatus();
        MessageCenter.Broadcast(MessageConst.CloudDataMerged, MessageCenter.NoArgs);
        Assert.False(isHeard);
        Assert.NotSame(failing, Failing.Instance);
        Assert.NotSame(later, WeaponManager.Instance);
        Assert.Contains("no end", Assert.Single(world.Errors));
    }

    sealed class Failing : SingletonMgr<Failing, SaveRedDotData>, IBaseMgr
    {
        public void Destroy() => throw new InvalidOperationException("no end");
    }
}
