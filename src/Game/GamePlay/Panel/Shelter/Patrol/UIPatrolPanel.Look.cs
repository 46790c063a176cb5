namespace GamePlay.Panel;

// The hero as he comes home. With a card he has a second car and a suit that goes with it.
public sealed partial class UIPatrolPanel
{
    const int CardSuit = 7;

    void UseCardLook(bool useCardSkin)
    {
        if (Power.PatrolUseCardSkin != useCardSkin) Power.PatrolUseCardSkin = useCardSkin;
        heroPlain.SetActive(!useCardSkin);
        heroCard.SetActive(useCardSkin);
    }

    static void Dress(SceneObject look, int suit, bool hasDecoration)
    {
        SpineInternalSkinSwapper hero = look.GetBelow<SpineInternalSkinSwapper>()!;
        hero.Dress(suit, 0, hasDecoration);
        hero.SwapAttachment(["gift"]);
    }
}
