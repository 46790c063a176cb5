namespace GamePlay.Panel;

/// <summary>Gems for money.</summary>
public sealed class UIStoreChargeContent : UIStoreContent
{
    [Child] public UIStoreGemRoot gemRoot { get; private set; } = null!;

    protected override void Init() => gemRoot.Init();
}

/// <summary>The shelf with gems.</summary>
public sealed class UIStoreGemRoot : UIStoreRoot
{
    [Child] UIStoreGemGroup gemGroup = null!;

    public void Init() => gemGroup.Init();
}
