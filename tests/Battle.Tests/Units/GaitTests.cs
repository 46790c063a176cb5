using ConfigData;
using Engine.Assets;
using Engine.Skeletons;
using Engine.Templates;
using GamePlay.Battle;

namespace Game.Tests.Battle;

/// <summary>How those walk who stand on feet.</summary>
public sealed class GaitTests
{
    const int Samples = 120;

    /// <summary>Nobody slides over the floor: a foot that stands on it goes back as fast as he goes on.</summary>
    [Fact]
    public void A_foot_that_stands_stays_where_it_is()
    {
        using UnitWorld world = new();
        List<string> sliding = [];
        foreach (Character.Data row in Character.Keys.Select(id => Character.Get(id)!).Where(row => row.Prefab != null && row.Id is 2103 or 1001 or 3006 or 3004))
        {
            SceneObject figure = ((Template)AssetLoader.Default!.Load(row.Prefab!).Asset!).Instantiate();
            if (figure.GetBelow<SkeletonRenderer>() is { Data: { } kind } skeleton)
                foreach (string run in kind.Animations.Select(one => one.Name).Where(name => name.StartsWith("run", StringComparison.Ordinal)))
                {
                    float walks = CharacterProperty.Get(row.BaseProperty[0])!.Speed / row.Scale, stands = FindPace(skeleton, run);
                    Console.WriteLine($"{row.Id} {kind.Name} {run}: {stands:0.00} of {walks:0.00}");
                    if (MathF.Abs(stands / walks - 1) > 0.2f) sliding.Add($"{row.Id} {kind.Name} {run}: {stands:0.00} of {walks:0.00}");
                }
            figure.Destroy();
        }
        Assert.True(sliding.Count == 0, string.Join("\n", sliding));
    }

    /// <summary>Units a second by which the lowest foot goes back.</summary>
    static float FindPace(SkeletonRenderer skeleton, string run)
    {
        TrackEntry play = skeleton.Play(0, run);
        float length = play.Animation!.Length, way = 0;
        int standing = 0;
        for (int i = 0; i < Samples; i++)
        {
            List<(float High, float Back)> feet = [.. FindFeet(skeleton, play, length * i / Samples).Zip(FindFeet(skeleton, play, length * (i + 1) / Samples), (now, next) => (MathF.Max(now.Y, next.Y), next.X - now.X))];
            if (feet.Count == 0) return 0;
            (float high, float back) = feet.Min();
            if (i < 12) Console.WriteLine($"   {high:0.00} {back * Samples / length:0.00}");
            if (high > 0.12f) continue;
            way += back;
            standing++;
        }
        return way / standing * Samples / length;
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
            if (slot.Name.StartsWith("foot", StringComparison.Ordinal) || slot.Name.StartsWith("leg", StringComparison.Ordinal) && pose.GetAttachment(i) is PictureAttachment)
            {
                if (pose.GetAttachment(i) is not PictureAttachment picture) continue;
                feet.Add(Vector2.Transform(new((picture.Min.X + picture.Max.X) / 2, picture.Min.Y), pose[slot.Bone]));
            }
        }
        return feet;
    }
}
