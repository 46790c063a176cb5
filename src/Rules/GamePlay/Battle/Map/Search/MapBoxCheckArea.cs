namespace GamePlay.Battle;

/// <summary>Where one stands to search a box.</summary>
public sealed class MapBoxCheckArea : MapSearchArea
{
    public MapBox box = null!;

    public override SearchPointBase Point => box;
    protected override (EQuality, float) Next => (box.ItemQuality, box.GetMaxBarTime());
    protected override void Give(PlayerCharState hero) => box.GetItem(hero);
}
