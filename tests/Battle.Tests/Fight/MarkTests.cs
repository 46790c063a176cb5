/*
 * Compares the marks that warn of a blow with the area that the blow really hurts. Both tests walk
 * a whole configuration table, take each prefab from the pool, keep those that carry a mark, and
 * bring their animation to the moment of the blow or just before it. The closing counts of 3 and 9
 * keep a test from passing because it found nothing, and must be changed along with the data.
 */
using ConfigData;
using Engine.Animation;
using Engine.Drawing;
using Engine.Physics;
using Engine.Skeletons;
using GamePlay.Battle;

namespace Game.Tests.Battle;

/// <summary>What falls on the hero shows him where, until it hurts.</summary>
public sealed class MarkTests : IDisposable
{
    readonly BattleWorld world = new();

    public void Dispose() => world.Dispose();

    [Fact]
    public void A_mark_lasts_until_the_blast_and_is_as_wide()
    {
        int marks = 0;
        foreach (Bullet.Data row in Bullet.Keys.Select(static key => Bullet.Get(key)!).Where(static row => row is { Main: true, Prefab: not null }))
        {
            SceneObject bullet = PoolManager.Get(row.Prefab!, EPoolType.Battle)!;
            if (bullet.Get<Animator>()?.State is { } clip
                && clip.Events.FirstOrDefault(static one => one.Text is "bomb" or "bombStart") is { } burst && bullet.Find("mark") is { } mark)
            {
                marks++;
                // Half the width that hurts: the range of the first bomb if the row has any,
                // otherwise half the collider's box.
                float reach = row.BombIds is [int bomb, ..] ? Bomb.Get(bomb)!.BombRange : bullet.GetBelow<BoxCollider>()!.Size.X / 2;
                // The clip starts when the bullet leaves the pool, so this stops a tenth of a
                // second before its burst.
                world.Host.Run(burst.At - 0.1);
                Assert.True(mark.IsActive, $"the mark of {row.KeyId} goes before it hurts");
                Vector4 bounds = mark.Get<SpriteRenderer>()!.WorldBounds;
                Assert.InRange((bounds.Z - bounds.X) / 2, 0.95f * reach, 1.1f * reach);
            }
            bullet.SetActive(false);
        }
        Assert.Equal(3, marks);
    }

    /// <summary>Nobody stands unhurt under an iron ball, or is hurt beside it.</summary>
    [Fact]
    public void A_heavy_blow_lands_where_its_mark_was()
    {
        List<string> beside = [];
        int blows = 0;
        foreach (Character.Data row in Character.Keys.Select(static id => Character.Get(id)!).Where(static row => row is { Race: ERace.Enemy, Prefab: not null }))
        {
            SceneObject figure = PoolManager.Get(row.Prefab!, EPoolType.Battle)!;
            if (figure.Get<ReferenceCollector>() is { } points && points.GetObj<SceneObject>("SwingMark") != null)
            {
                blows++;
                SkeletonRenderer skeleton = figure.Get<CharObj>()!.spineAnim!;
                TrackEntry play = skeleton.Play(0, Skill.Get(CharacterProperty.Get(row.BaseProperty[0])!.Skills[0])!.Anim!);
                (play.Mix, play.Time) = (0, play.Animation!.Events.First(static one => one.Name == "atk").At);
                // Puts the bones where they are at the "atk" event. With Mix at 0 nothing of an
                // earlier pose is blended in, and the bounds below are read from this pose.
                skeleton.Apply();
                BoxCollider arm = points.GetObj<SceneObject>("BulletMelee")!.Get<BoxCollider>()!;
                // Figures face left, so the way ahead is negative x. The box ends at offset minus
                // half its size: with size 4 and offset -1 that is -3, or 3 ahead.
                float tool = -skeleton.FindBounds().Item1.X, end = arm.Size.X / 2 - arm.Offset.X;
                // Horns and the point of a pick reach over it.
                if (tool - end is < -0.8f or > 1.4f) beside.Add($"{row.Id}: {tool:0.0} ahead, the mark ends at {end:0.0}");
            }
            figure.SetActive(false);
        }
        // Compared as one pair, so a failure shows the number of figures and the list of misfits
        // together.
        Assert.Equal((9, ""), (blows, string.Join("; ", beside)));
    }
}
