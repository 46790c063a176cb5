using ConfigData;

namespace GamePlay.Panel;

/// <summary>What a survivor has for the player.</summary>
public sealed class UISurvivorBox : UISurvivorChest
{
    public int survivorId;

    protected override Int2[] Rewards => Survivor.Get(survivorId)!.Rewards;

    protected override void Claim() => SurvivorManager.Instance.SurvivorClaim(survivorId);
}
