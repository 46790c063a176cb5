using ConfigData;
using Engine.Drawing;
using Engine.Skeletons;
using GamePlay.Panel;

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

    /// <summary>Hero and pets stand there up to two and a half times as large as in a battle.</summary>
    [Fact]
    public void Who_stands_large_on_a_screen_is_sharp()
    {
        PetManager.Instance.PetDataDict[1] = new() { id = 1, lv = 1, quality = EQuality.Quality4, qualityLv = 1 };
        Check(Panels.OpenPanelSync<UISkinSelect>(1)!.PanelObj!);
        Check(Panels.OpenPanelSync<UIPetDetail>(1)!.PanelObj!);

        void Check(SceneObject screen)
        {
            Game.Host.Run(0.5);
            List<SkeletonRenderer> figures = [];
            screen.GetAllBelow(figures);
            Assert.NotEmpty(figures);
            foreach (SkeletonRenderer figure in figures)
            {
                float scale = MathF.Abs(figure.Owner.ToWorld.M22 / screen.ToWorld.M22);
                for (int slot = 0; slot < figure.Data!.Slots.Length; slot++)
                {
                    if (figure.Pose!.GetAttachment(slot) is not PictureAttachment { Sprite: var part }) continue;
                    float pixels = (part.UV.W - part.UV.Y) * part.Texture.Height, shown = part.Size.Y * scale;
                    Assert.True(pixels > 0.7f * shown, $"{part.Name}: {pixels:F0} pixels, shown {shown:F0} high");
                }
            }
        }
    }

    static List<Texture> Filmed() =>
        [.. new[] { UIRoot.Instance.extShow, UIRoot.Instance.charShow }.Select(static stage => stage.Get<Camera>()!)
            .Where(static camera => camera.IsAtWork).Select(static camera => camera.Target!)];
}
