namespace GamePlay.Panel;

/// <summary>Gems for money.</summary>
public sealed class UIStoreChargeContent : UIStoreContent
{
    public UIStoreGemRoot gemRoot { get; private set; } = null!;

    public override void Awake() => gemRoot = BindItem<UIStoreGemRoot>("gemRoot")!;

    protected override void Init() => gemRoot.Init();
}

/// <summary>The shelf with gems.</summary>
public sealed class UIStoreGemRoot : UIStoreRoot
{
    UIStoreGemGroup gemGroup = null!;

    public override void Awake()
    {
        base.Awake();
        gemGroup = BindItem<UIStoreGemGroup>("gemGroup")!;
    }

    public void Init() => gemGroup.Init();
}
