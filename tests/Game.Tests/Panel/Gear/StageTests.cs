using ConfigData;
using Engine.Drawing;
using Engine.Skeletons;

namespace Game.Tests.Panel;

/// <summary>The two small stages whose pictures screens show.</summary>
public sealed class StageTests : PanelWorld
{
    [Fact]
    public void A_stage_shows_its_weapon_or_its_hero_as_long_as_a_screen_films_it()
    {
        Assert.Null(Scenes.Find("CharRenderer"));
        Texture weapon = UIRoot.Instance.extRT, character = UIRoot.Instance.charRT;
        SpineInternalSkinSwapper.ShowModel(WeaponSkin.Get(100)!, true);
        SpineInternalSkinSwapper hero = Scenes.Find("CharRenderer")!.Find("char")!.GetBelow<SpineInternalSkinSwapper>()!;
        hero.Dress(1, 100, false);
        hero.Play(SkinSuit.Get(1)!.EquipAnim!);
        Game.Host.Run(0.2);

        Assert.NotNull(Scenes.Find("ExtRenderer")!.GetBelow<SpriteRenderer>());
        Assert.Equal("idle1", hero.Owner.Get<SkeletonRenderer>()!.Current(0)!.Animation!.Name);
        Assert.Equal([weapon, character], Filmed());

        UIRoot.Instance.ReleaseExtRT();
        UIRoot.Instance.ReleaseCharRT();
        Assert.Empty(Filmed());
        Assert.False(hero.Owner.IsActive);
    }

    static List<Texture> Filmed() => [.. new[] { UIRoot.Instance.extShow, UIRoot.Instance.charShow }.Select(static stage => stage.Get<Camera>()!).Where(static camera => camera.IsAtWork).Select(static camera => camera.Target!)];
}
