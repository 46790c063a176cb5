using ConfigData;
using Engine.Animation;
using Engine.Drawing;
using Engine.Physics;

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
            if (bullet.Get<Animator>()?.State is { } clip && clip.Events.FirstOrDefault(static one => one.Text is "bomb" or "bombStart") is { } burst && bullet.Find("mark") is { } mark)
            {
                marks++;
                float reach = row.BombIds is [int bomb, ..] ? Bomb.Get(bomb)!.BombRange : bullet.GetBelow<BoxCollider>()!.Size.X / 2;
                world.Host.Run(burst.At - 0.1);
                Assert.True(mark.IsActive, $"the mark of {row.KeyId} goes before it hurts");
                Vector4 bounds = mark.Get<SpriteRenderer>()!.WorldBounds;
                Assert.InRange((bounds.Z - bounds.X) / 2, 0.95f * reach, 1.1f * reach);
            }
            bullet.SetActive(false);
        }
        Assert.Equal(3, marks);
    }
}
