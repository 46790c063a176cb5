using ConfigData;
using Engine.Assets;
using Engine.Skeletons;
using Engine.Templates;
using GamePlay.Battle;

namespace Game.Tests.Battle;

/// <summary>How those walk who stand on feet.</summary>
public sealed class GaitTests
{
    const int Moments = 120;

    /// <summary>Nobody slides over the floor: the foot on which he stands goes back as fast as he goes on. Pets bound along.</summary>
    [Fact]
    public void A_foot_that_stands_stays_where_it_is()
    {
        using UnitWorld world = new();
        List<string> sliding = [];
        foreach (Character.Data row in Character.Keys.Select(id => Character.Get(id)!).Where(row => row.Prefab != null && row.Type != ECharType.Pet))
        {
            SceneObject figure = ((Template)AssetLoader.Default!.Load(row.Prefab!).Asset!).Instantiate();
            if (row.HasSkin) figure.Get<CharObj>()!.Dress(1, (int)EWeaponType.MACHINE_GUN, false);
            if (figure.GetBelow<SkeletonRenderer>() is { Data: { } kind } skeleton)
            {
                float wanted = CharacterProperty.Get(row.BaseProperty[0])!.Speed / row.Scale;
                foreach (string run in kind.Animations.Select(one => one.Name).Where(name => name.StartsWith("run", StringComparison.Ordinal)))
                    if (FindPace(skeleton, run) is { } pace && MathF.Abs(pace / wanted - 1) > 0.2f) sliding.Add($"{kind.Name} {run}: {pace:0.00}, not {wanted:0.00}");
            }
            figure.Destroy();
        }
        Assert.Empty(sliding);
    }

    /// <summary>Units a second by which the lowest foot goes back, as a rule; null for whoever has none.</summary>
    static float? FindPace(SkeletonRenderer skeleton, string run)
    {
        TrackEntry play = skeleton.Play(0, run);
        play.Mix = 0;
        float moment = play.Animation!.Length / Moments;
        List<(float High, float Pace)> lowest = [];
        for (int i = 0; i < Moments; i++)
        {
            List<Vector2> now = FindFeet(skeleton, play, moment * i), next = FindFeet(skeleton, play, moment * (i + 1));
            if (now.Count == 0) return null;
            lowest.Add(now.Zip(next, (from, to) => (MathF.Max(from.Y, to.Y), (to.X - from.X) / moment)).Min());
        }
        float floor = lowest.Min().High + 0.04f;
        float[] paces = [.. lowest.Where(one => one.High < floor).Select(one => one.Pace).Order()];
        return paces[paces.Length / 2];
    }

    static List<Vector2> FindFeet(SkeletonRenderer skeleton, TrackEntry play, float time)
    {
        play.Time = time;
        skeleton.Apply();
        SkeletonPose pose = skeleton.Pose!;
        List<Vector2> feet = [];
        for (int i = 0; i < pose.Data.Slots.Length; i++)
        {
            SlotData slot = pose.Data.Slots[i];
            if ((slot.Name.StartsWith("foot", StringComparison.Ordinal) || slot.Name.StartsWith("leg", StringComparison.Ordinal))
                && pose.GetAttachment(i) is PictureAttachment picture)
                feet.Add(Vector2.Transform(new((picture.Min.X + picture.Max.X) / 2, picture.Min.Y), pose[slot.Bone]));
        }
        return feet;
    }
}
