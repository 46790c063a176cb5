namespace GamePlay.Battle;

/// <summary>Calls mutants until the hero switches it off. He may move about meanwhile.</summary>
public sealed class MapSignalTransmitter : MapModTaskSearchPoint
{
    protected override EQuality Quality => Constants.SIGNAL_TRANSMITTER_BAR_QUALITY;
    protected override float fullTime => Constants.SIGNAL_TRANSMITTER_BAR_TIME;

    protected override void SearchFinish()
    {
        base.SearchFinish();
        animator.Play("idle2");
        MessageCenter.Broadcast(MessageConst.PlayerCloseDevice, MessageCenter.NoArgs);
    }
}
