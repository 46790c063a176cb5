using ConfigData;

namespace GamePlay.Battle;

/// <summary>Starts when the hero stands still beside it, and sends its beams all over the place. It counts when they are gone.</summary>
public sealed class MapScientificDevice : MapModTaskSearchPoint
{
    protected override EQuality Quality => Constants.SCIENTIFIC_DEVICE_BAR_QUALITY;
    protected override float fullTime => Constants.SCIENTIFIC_DEVICE_BAR_TIME;

    protected override void OnCreated() => noMoveTrigger = true;

    protected override void SearchFinish()
    {
        base.SearchFinish();
        animator.Play("run");
        battleManager.units.AddChar(Character.Get(Constants.SCIENTIFIC_DEVICE_CHAR_ID)!, new() { camp = (int)Camp.Enemy, hasBornPos = true, bornPos = Owner.Position });
    }
}
