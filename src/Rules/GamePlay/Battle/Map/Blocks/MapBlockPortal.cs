namespace GamePlay.Battle;

/// <summary>One end of a pair of gates. Who stands still in it comes out of the other one.</summary>
public sealed class MapBlockPortal : MapBlock
{
    /// <summary>The gate at the other end.</summary>
    public MapBlockPortal link = null!;

    /// <summary>The area of the map in which this end lies.</summary>
    public int areaIndex;
    public MapPortalEnterArea enterArea = null!;

    /// <summary>The hero has just come out here, and must step off before it takes him again.</summary>
    [Engine.Templates.NotInTemplate] public bool NoTrigger;

    public Vector2 GetLinkPos() => link.Owner.Position;

    protected override void RefreshState()
    {
        base.RefreshState();
        goBlockPlayer.SetActive(false);
        enterArea.Owner.SetActive(IsUnlock);
    }
}
