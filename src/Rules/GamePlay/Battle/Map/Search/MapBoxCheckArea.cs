namespace GamePlay.Battle;

/// <summary>Where one stands to search a box.</summary>
public sealed class MapBoxCheckArea : MapSearchArea
{
    public MapBox box = null!;

    public override SearchPointBase Point => box;
    protected override (EQuality, float) Next => (box.ItemQuality, box.GetMaxBarTime());
    protected override void Give(PlayerCharState hero) => box.GetItem(hero);

    protected override void OnEnabled()
    {
        base.OnEnabled();
        MessageCenter.Register(MessageConst.PlayerAlive, OnPlayerAlive);
    }

    protected override void OnDisabled()
    {
        MessageCenter.UnRegister(MessageConst.PlayerAlive, OnPlayerAlive);
        base.OnDisabled();
    }

    /// <summary>Lets a hero search who stands up in the box: it came when he lay there, dead.</summary>
    void OnPlayerAlive(object[] args) => LetNextIn();
}
