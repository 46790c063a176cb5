/*
 * Checks which picture a skeleton shows in a slot: the one from the skins it wears, the one an
 * animation names, or that of a SlotPicture below it. The tests use the rig of SkeletonTests and
 * look either at the pose's attachments or at the corners in a draw list.
 */
using System.Numerics;
using Engine.Drawing;
using Engine.Skeletons;

namespace Engine.Tests.Skeletons;

public sealed class SkinTests : IDisposable
{
    readonly HeadlessHost host = new();
    readonly SkeletonRenderer skeleton = new SceneObject("hero").Add<SkeletonRenderer>();

    public SkinTests() => skeleton.Data = SkeletonTests.Read(SkeletonTests.Rig);

    public void Dispose() => host.Dispose();

    [Fact]
    public void Skins_are_worn_slot_by_slot_and_animations_find_their_pictures()
    {
        SkeletonData data = skeleton.Data!;
        int body = data.FindSlot("body"), gun = data.FindSlot("gun");
        Skin red = new("red"), blue = new("blue");
        red.Set(body, Picture("body"));
        red.Set(gun, Picture("gun"));
        blue.Set(gun, Picture("gun"));
        skeleton.Pose!.Wear(red);
        // Blue has a picture for the gun alone, so the body keeps the one from red.
        skeleton.Pose.Wear(blue);
        Assert.Same(red.Find(body, "body"), skeleton.Pose.GetAttachment(body));
        skeleton.Play(0, "combo");
        // "combo" hides the gun at 0 and shows "gun" from 0.5, so it is looked for at 0.3 and 0.6.
        host.Frame(0.3f);
        Assert.Null(skeleton.Pose.GetAttachment(gun));
        host.Frame(0.3f);
        Assert.Same(blue.Find(gun, "gun"), skeleton.Pose.GetAttachment(gun));

        skeleton.Data = SkeletonTests.Read(SkeletonTests.Rig);
        Assert.Null(skeleton.Current(0));
        Assert.Null(skeleton.Pose!.GetAttachment(body));
    }

    [Fact]
    public void A_weapon_takes_the_place_of_the_picture_in_its_slot()
    {
        SkeletonData data = skeleton.Data!;
        Skin skin = new("body");
        skin.Set(data.FindSlot("body"), Picture("body"));
        skin.Set(data.FindSlot("gun"), Picture("gun"));
        skeleton.Pose!.Wear(skin);
        SlotPicture weapon = new SceneObject("weapon", new SceneObject("PointRifle", skeleton.Owner)).Add<SlotPicture>();
        weapon.Slot = "gun";
        weapon.Sprite = new() { Texture = new(1, 1, new byte[4]), UV = new(0, 0, 1, 1), Size = new(128, 64), Pivot = new(1, 0.5f) };
        host.Frame();
        // The weapon is 2 by 1 units and hangs by the middle of its right edge at the gun's place
        // (-1, 3), so its corner is at (-3, 2.5).
        Assert.Equal([new Vector2(-0.5f, 2.5f), new Vector2(-3, 2.5f)], Corners(skeleton));
        Assert.Empty(Corners(weapon));
        weapon.Owner.SetActive(false);
        // No frame has run since the weapon was switched off: the skin's own gun is back at the
        // next drawing.
        Assert.Equal([new Vector2(-0.5f, 2.5f), new Vector2(-1.5f, 2.5f)], Corners(skeleton));
        weapon.Owner.SetParent(null);
        weapon.Owner.ResetPlace();
        weapon.Owner.SetActive(true);
        Assert.Equal([new Vector2(-2, -0.5f)], Corners(weapon));

        static Vector2[] Corners(Renderer renderer)
        {
            DrawList list = new();
            renderer.Draw(list, 1);
            // A picture has four corners, and its first is enough to tell where it lies.
            return [.. list.Vertices.ToArray().Where((_, i) => i % 4 == 0).Select(corner => corner.Position)];
        }
    }

    static PictureAttachment Picture(string name) => new(name, new Sprite { Texture = new(1, 1, new byte[4]), UV = new(0, 0, 1, 1), Size = new(64, 64) });
}
