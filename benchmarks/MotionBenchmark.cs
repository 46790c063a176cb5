/*
 * Times two scenes one after the other, each in a host of its own: 60 skeletons that change their
 * motions while frames run, and tweens of which about 500 run at once. For the skeletons, building
 * the draw list is timed apart from the frame. Hero reads the rig and fills its slots, and Join
 * puts a skeleton with that shared data into the scene.
 */
using System.Text.Json;
using Engine;
using Engine.Drawing;
using Engine.Skeletons;
using Engine.Tweens;

namespace Benchmarks;

/// <summary>What moves: a crowd of skeletons at their liveliest, and a screen full of tweens.</summary>
public static class MotionBenchmark
{
    const int Skeletons = 60;
    const int Tweens = 500;

    public static IEnumerable<string> Measure()
    {
        using (HeadlessHost host = new())
        {
            SkeletonData data = Hero();
            List<SkeletonRenderer> crowd = [];
            for (int i = 0; i < Skeletons; i++) crowd.Add(Join(data, i));
            int frame = 0;
            (double time, double bytes) = Quick.Time(() =>
            {
                // Somebody always begins to run or to reload, so that a good part of the crowd is between two motions.
                SkeletonRenderer next = crowd[frame++ % Skeletons];
                // The counter has already gone up here, so skeleton 0 sees 1 and gets idle1,
                // skeleton 1 sees 2 and gets run1. As 60 is even, each gets the same one again on
                // its next turn.
                next.Play(0, frame % 2 == 0 ? "run1" : "idle1", true);
                next.Play(1, "reload");
                host.Frame();
            }, 1000);
            yield return Quick.Line("motion.60_skeletons_us", time, "us");
            yield return Quick.Line("motion.60_skeletons_alloc", bytes, "bytes");

            DrawList list = new();
            (time, bytes) = Quick.Time(() =>
            {
                // Without this the commands of all rounds would pile up in the list.
                list.Clear();
                foreach (SkeletonRenderer skeleton in crowd) skeleton.Draw(list, 1);
            });
            yield return Quick.Line("motion.60_skeletons_draw_us", time, "us");
        }
        using (HeadlessHost host = new())
        {
            SceneObject[] things = [.. Enumerable.Range(0, Tweens).Select(i => new SceneObject("thing"))];
            (double time, double bytes) = Quick.Time(() =>
            {
                // Each frame starts 20 tweens that last 500 / 20 = 25 frames at 60 frames a
                // second, so after 25 frames 20 * 25 = 500 are under way.
                foreach (SceneObject thing in things.AsSpan(0, 20)) Tween.Scale(thing, 2, Tweens / 20 / 60f);
                host.Frame();
            });
            yield return Quick.Line("motion.500_tweens_us", time, "us");
            yield return Quick.Line("motion.500_tweens_alloc", bytes, "bytes");
        }
    }

    static SkeletonRenderer Join(SkeletonData data, int index)
    {
        // Rows of ten: number 23 stands at x = 3, y = 2 * 3 = 6.
        SceneObject thing = new("hero") { Position = new(index % 10, index / 10 * 3) };
        SkeletonRenderer skeleton = thing.Add<SkeletonRenderer>();
        skeleton.Data = data;
        skeleton.Event += static (_, _) => { };
        PointFollower muzzle = new SceneObject("PointFire", thing).Add<PointFollower>();
        (muzzle.Slot, muzzle.Point) = ("Rifle", "PointFire");
        return skeleton;
    }

    /// <summary>The hero's rig, the richest there is, with a picture in every slot.</summary>
    static SkeletonData Hero()
    {
        using FileStream file = File.OpenRead(Path.Combine(AppContext.BaseDirectory, "hero.json"));
        // The rig file may hold comments, at which the reader would throw by default.
        JsonSerializerOptions comments = new() { ReadCommentHandling = JsonCommentHandling.Skip };
        SkeletonData data = RigReader.Read(JsonSerializer.Deserialize<JsonElement>(file, comments), (_, problem) => throw new InvalidDataException(problem));
        Sprite sprite = new() { Texture = new(4, 4, new byte[64]), UV = new(0, 0, 1, 1), Size = new(30, 30) };
        // All slots share one small sprite, each under the slot's own name; 64 bytes are 4 by 4
        // pixels of 4 bytes.
        for (int i = 0; i < data.Slots.Length; i++) data.DefaultSkin!.Set(i, new PictureAttachment(data.Slots[i].Name, sprite));
        return data;
    }
}
