namespace GamePlay.Panel;

/// <summary>Gifts whose content the player chooses. They come for some days.</summary>
public sealed class UIActivityGiftDiy : UIActivityGift
{
    public override string PrefabPath => "ActivityGift/UIActivityGiftDiy";
}
