/*
 * Checks how a SkeletonRenderer plays, mixes and queues animations, tells their events, and aims,
 * bends legs and carries followers along. The constructor gives a "hero" the small rig and writes
 * its events and completions into the diary. Tests then play animations, step the host by chosen
 * times, and compare the diary or the bones' matrices. Where a test changes the pose by hand, it
 * calls Refresh to bring the matrices up to date without a frame. SkinTests uses the same rig and
 * reader.
 */
using System.Numerics;
using System.Text.Json;
using Engine.Skeletons;
using Engine.UI;

namespace Engine.Tests.Skeletons;

public sealed class SkeletonTests : IDisposable
{
    /// <summary>Sizes are whole units: 64 pixels each.</summary>
    internal const string Rig = """
        {
          "mix": 0.2,
          "bones": {
            "root": {},
            "foot": { "on": "root", "at": [0, -64] },
            "body": { "on": "root", "at": [0, -192] },
            "thigh": { "on": "body" }, "shin": { "on": "thigh", "at": [0, 64] },
            "dir": { "a": 180 }, "Dir": { "at": [-640, -192] },
            "arm": { "on": "body" },
            "gun": { "on": "arm", "at": [-64, 0] }
          },
          "slots": ["body", "gun"],
          "points": { "muzzle": { "on": "gun", "at": [-64, 0] } },
          "legs": { "foot": ["thigh", "shin"] },
          "aim": { "bone": "arm", "dir": "dir", "target": "Dir" },
          "animations": {
            "still": { "length": 1 },
            "lean": { "length": 1, "loop": true, "keys": { "0": { "body": { "x": 64, "a": 30 } } } },
            "walk": { "length": 1, "loop": true, "events": [[0.5, "step"]], "keys": { "0": { "root": { "x": 0 } }, "0.5": { "root": { "x": 64 } } } },
            "combo": { "length": 1, "events": [[0.2, "atk"], [0.4, "atkend"], [0.6, "atk"]],
              "keys": { "0": { "gun": { "show": null } }, "0.5": { "gun": { "show": "gun" } } } },
            "shrink": { "length": 1, "keys": { "0": { "root": { "sx": 0.25, "sy": 0.25 } } } },
            "wave": { "length": 0.5, "keys": { "0": { "arm": 90 } } }
          }
        }
        """;

    readonly HeadlessHost host = new();
    readonly List<string> diary = [];
    readonly SkeletonRenderer skeleton;

    public SkeletonTests()
    {
        skeleton = new SceneObject("hero").Add<SkeletonRenderer>();
        skeleton.Data = Read(Rig);
        // Subscribed before the receivers that tests add, so this entry comes first for an event,
        // even if a later receiver throws or replaces the play.
        skeleton.Event += (entry, name) => diary.Add($"{entry.AnimationName} {name}");
        skeleton.Completed += entry => diary.Add($"{entry.AnimationName} done");
    }

    public void Dispose() => host.Dispose();

    [Fact]
    public void One_long_frame_tells_every_receiver_all_it_passed_in_order()
    {
        skeleton.Event += (_, _) => throw new InvalidOperationException("on purpose");
        skeleton.Event += (_, name) => diary.Add($"also {name}");
        skeleton.Play(0, "combo");
        host.Frame(5);
        Assert.Equal("combo atk, also atk, combo atkend, also atkend, combo atk, also atk, combo done", string.Join(", ", diary));
        // One error for each of the three events: the throwing receiver is called again each time,
        // and the one after it still gets its turn.
        Assert.Equal(3, Log.Errors);
        host.Frame(5);
        // The ended play has nothing more to tell, so the count stays at three events told twice
        // and one completion.
        Assert.Equal(7, diary.Count);
    }

    [Fact]
    public void A_loop_ends_each_time_round_and_a_replaced_play_never()
    {
        skeleton.Play(0, "walk", true);
        host.Frame(0);
        // From 0 to 2.7 the loop of length 1 passes its step at 0.5, 1.5 and 2.5 and its end at 1
        // and 2.
        host.Frame(2.7f);
        skeleton.Play(0, "still");
        // "still" stops at 0.9 of its length of 1 and is replaced there, so it doesn't report an
        // end.
        host.Frame(0.9f);
        // Starting at 0.5 skips the events at 0.2 and 0.4 without telling them; the frame of 0.2
        // then passes the one at 0.6.
        skeleton.Play(0, "combo").Time = 0.5f;
        host.Frame(0.2f);
        Assert.Equal("walk step, walk done, walk step, walk done, walk step, combo atk", string.Join(", ", diary));
    }

    [Fact]
    public void What_a_receiver_replaces_has_no_more_to_tell_however_long_the_frame()
    {
        skeleton.Event += (_, name) => skeleton.Play(0, "still");
        skeleton.Play(0, "combo");
        // The frame would also reach the events at 0.4 and 0.6, but the receiver replaces "combo"
        // at the first one, at 0.2.
        host.Frame(0.9f);
        Assert.Equal(["combo atk"], diary);
        Assert.Equal("still", skeleton.Current(0)!.AnimationName);
    }

    [Fact]
    public void Speed_start_time_and_queue_shape_a_play()
    {
        TrackEntry combo = skeleton.Play(0, "combo");
        (combo.Speed, combo.Time) = (2, 0.3f);
        skeleton.Queue(0, "walk", true, delay: 0.5f);
        // At double speed the play moves from 0.3 to 0.8, past the events at 0.4 and 0.6.
        host.Frame(0.25f);
        Assert.Equal(["combo atkend", "combo atk"], diary);
        // "combo" ends after (1 - 0.3) / 2 = 0.35 seconds, and the delay of 0.5 counts from there,
        // so "walk" is due at 0.85. The checks at 0.6 and 0.9 seconds lie on either side of that.
        host.Frame(0.15f);
        host.Frame(0.2f);
        Assert.Equal("combo", skeleton.Current(0)!.AnimationName);
        host.Frame(0.3f);
        Assert.Equal("walk", skeleton.Current(0)!.AnimationName);

        // Queued behind a loop, "still" waits for the end of the round that is running, not for
        // the loop to stop by itself.
        skeleton.Queue(0, "still");
        host.Frame(0.6f);
        Assert.Equal("walk", skeleton.Current(0)!.AnimationName);
        host.Frame(0.6f);
        Assert.Equal("still", skeleton.Current(0)!.AnimationName);
        Assert.Equal("combo done, walk step, walk done", string.Join(", ", diary.Skip(2)));
    }

    [Fact]
    public void A_new_animation_takes_over_without_a_jump_even_from_a_running_mix()
    {
        int root = skeleton.Data!.FindBone("root"), body = skeleton.Data.FindBone("body");
        skeleton.Play(0, "walk", true);
        host.Run(0.4);
        string[] next = ["lean", "walk", "still", "lean"];
        foreach (string animation in next)
        {
            Vector2 from = Place(root), bodyFrom = Place(body);
            skeleton.Play(0, animation, true);
            // Six frames are 0.1 seconds, half of the rig's mix of 0.2, so the next animation
            // starts while this one is still being mixed in.
            for (int frame = 0; frame < 6; frame++)
            {
                host.Frame(1 / 60f);
                // The limits leave room for the movement of one frame, but not for the whole unit
                // by which "walk" and "lean" can shift a bone.
                bool isSmooth = Vector2.Distance(from, Place(root)) < 0.2f && Vector2.Distance(bodyFrom, Place(body)) < 0.35f;
                Assert.True(isSmooth, $"{animation} jumps in frame {frame}");
                (from, bodyFrom) = (Place(root), Place(body));
            }
        }
        host.Run(0.2);
        Assert.Equal(new Vector2(1, 3), Place(body));
        skeleton.Data = Read(Rig);
        // With new data there is no earlier pose to mix from, so "lean" stands in full at time 0.
        // A mix would begin at (0, 3).
        skeleton.Refresh();
        skeleton.Play(0, "lean", true);
        host.Frame(0);
        Assert.Equal(new Vector2(1, 3), Place(body));
        skeleton.Play(0, "still").Mix = 0;
        host.Frame(0);
        Assert.Equal(new Vector2(0, 3), Place(body));
    }

    /// <summary>The dead lend their bodies to those who come after them.</summary>
    [Fact]
    public void Who_was_out_of_sight_does_not_come_back_in_his_last_pose()
    {
        // "lean" puts the body at x = 1. If that pose outlived the switching off, "still" would be
        // mixed in from it and the body would not yet be back at 0.
        skeleton.Play(0, "lean", true);
        host.Run(0.5);
        skeleton.Owner.SetActive(false);
        host.Frame();
        skeleton.Owner.SetActive(true);
        skeleton.Play(0, "still");
        host.Frame();
        Assert.Equal(new Vector2(0, 3), Place(skeleton.Data!.FindBone("body")));
    }

    [Fact]
    public void A_higher_track_lies_over_the_lower_one_and_goes_when_it_ends()
    {
        int arm = skeleton.Data!.FindBone("arm");
        skeleton.Play(0, "lean", true);
        host.Frame(0);
        skeleton.Play(1, "wave").Mix = 0;
        // "wave" lasts 0.5 seconds: it is running at 0.3 and gone at 0.8, while the lower track
        // keeps the body leaning. The loop of "lean" has length 1, so it reports no end by then.
        host.Run(0.3);
        Assert.Equal(-90, AngleOf(arm), 2);
        Assert.Equal(new Vector2(1, 3), Place(skeleton.Data.FindBone("body")));
        host.Run(0.5);
        // The body still leans by 30 degrees here; the arm stands at 0 because the aim takes that
        // turn out.
        Assert.Equal(0, AngleOf(arm), 2);
        Assert.Null(skeleton.Current(1));
        Assert.Equal(["wave done"], diary);
    }

    [Fact]
    public void The_aim_that_code_sets_holds_whatever_the_body_does()
    {
        SkeletonData data = skeleton.Data!;
        int arm = data.FindBone("arm");
        skeleton.Play(0, "lean", true);
        // A "dir" of 180 leaves the arm unturned, so 150 turns it by 150 - 180 = -30 degrees.
        skeleton.Pose!.SetAngle(data.FindBone("dir"), 150);
        host.Run(0.5);
        Assert.Equal(-30, AngleOf(arm), 2);
        // -180 is the same direction as 180, so the arm has to read 0 and not a full turn.
        skeleton.Pose.SetAngle(data.FindBone("dir"), -180);
        skeleton.Refresh();
        Assert.Equal(0, AngleOf(arm), 2);
        // The target rises from (-10, 3) to (-10, 13). Seen from (0, 3) that is 10 up and 10
        // across, hence 45 degrees.
        skeleton.Pose.SetPosition(data.FindBone("Dir"), new(-10, 13));
        skeleton.Refresh();
        Assert.Equal(-45, AngleOf(arm), 2);
    }

    /// <summary>
    /// "up" shifts the arm by its 64 pixels, one unit, times the sine of the direction: in full at
    /// 90, by half at 150. At 230 the sine is negative and the arm stays where it was.
    /// </summary>
    [Theory]
    [InlineData(180, 0)]
    [InlineData(90, -1)]
    [InlineData(150, -0.5f)]
    [InlineData(230, 0)]
    public void Who_aims_up_holds_the_weapon_past_his_head(float dir, float x)
    {
        // Depends on the exact spelling of "aim" in the rig. Without a match the rig would stay as
        // it is, and the cases that expect a shift would fail.
        skeleton.Data = Read(Rig.Replace("\"aim\": { ", "\"aim\": { \"up\": [-64, 0], "));
        skeleton.Pose!.SetAngle(skeleton.Data.FindBone("dir"), dir);
        skeleton.Refresh();
        Assert.Equal(x, Place(skeleton.Data.FindBone("arm")).X, 4);
    }

    [Fact]
    public void A_leg_ends_at_its_foot_bent_forwards_or_stretched()
    {
        SkeletonData data = skeleton.Data!;
        int body = data.FindBone("body"), shin = data.FindBone("shin");
        // Thigh and shin are one unit each and the foot is at (0, 1). From a body at (0.3, 2.5) it
        // is about 1.5 away, so the leg bends; from heights 3 and 3.4 it is more than 2 away, so
        // the leg has to stretch.
        foreach (float height in new[] { 3f, 2.5f, 2f, 3.4f })
        {
            skeleton.Pose!.SetPosition(body, new(0.3f, height));
            skeleton.Refresh();
            Vector2 ankle = Vector2.Transform(new(0, -1), skeleton.Pose[shin]);
            Assert.Equal(0, Vector2.Distance(new(0, 1), ankle), 4);
            // Forwards is towards negative x, where the gun points. The stretched leg has no bend
            // to check.
            if (height < 3) Assert.True(Place(shin).X < 0, "the knee points backwards");
        }
        // Whoever shrinks takes his legs along.
        skeleton.Play(0, "shrink").Mix = 0;
        skeleton.Apply();
        // The length of the transformed x axis is the shin's scale, which comes down from the root
        // through body and thigh.
        Assert.Equal(0.25f, Vector2.TransformNormal(Vector2.UnitX, skeleton.Pose![shin]).Length(), 4);
    }

    [Fact]
    public void Followers_stay_on_their_point_also_mirrored_and_on_a_canvas()
    {
        PointFollower muzzle = new SceneObject("PointFire", skeleton.Owner).Add<PointFollower>();
        (muzzle.Slot, muzzle.Point) = ("gun", "muzzle");
        skeleton.Owner.Position = new(5, 0);
        host.Frame();
        // Gun and muzzle lie one unit each to the left of the arm at (0, 3), which gives (-2, 3),
        // and the owner adds 5. Mirrored, the same two units go to the right, to 7.
        Assert.Equal(new Vector2(3, 3), muzzle.Owner.Position);
        skeleton.ScaleX = -1;
        host.Frame();
        Assert.Equal(new Vector2(7, 3), muzzle.Owner.Position);
        Assert.Equal(-1, muzzle.Owner.LocalScale.X);
        Assert.Equal(0, Vector2.Distance(new(6, 3), muzzle.Owner.FromLocal(Vector2.UnitX)), 4);
        Assert.True(skeleton.TryFindPoint("gun", "muzzle", out Vector2 position, out Vector2 direction));
        Assert.Equal((new Vector2(7, 3), -Vector2.UnitX), (position, direction));
        Assert.False(skeleton.TryFindPoint("gun", "nothing", out _, out _));

        skeleton.Owner.Add<UIRect>();
        skeleton.ScaleX = 1;
        host.Frame();
        // With a UIRect the skeleton is measured in pixels: two units to the left are 128, three
        // up are 192.
        Assert.Equal(new Vector2(5 - 128, 192), muzzle.Owner.Position);
    }

    [Fact]
    public void A_playing_skeleton_allocates_nothing()
    {
        int events = 0;
        // A skeleton of its own, since the receivers of "hero" build strings and would allocate.
        // These only count.
        SkeletonRenderer busy = new SceneObject("busy").Add<SkeletonRenderer>();
        busy.Data = skeleton.Data;
        busy.Event += (_, _) => events++;
        busy.Completed += _ => events++;
        Random random = new(1);
        string[] names = ["walk", "lean", "combo", "still"];
        // A first pass lets lists grow and code be compiled, so that the measured pass shows what
        // playing itself allocates.
        Rounds();
        Assert.Equal(0, Garbage.Of(Rounds));
        Assert.True(events > 100);

        void Rounds()
        {
            for (int i = 0; i < 300; i++)
            {
                busy.Play(random.Next(2), names[random.Next(4)], random.Next(2) == 0);
                busy.Queue(0, "walk", true);
                host.Frame(0.1f);
            }
        }
    }

    /// <summary>
    /// Throws at the first problem, so a mistake in a test's rig fails there and not later as an
    /// odd pose.
    /// </summary>
    internal static SkeletonData Read(string rig) =>
        RigReader.Read(JsonSerializer.Deserialize<JsonElement>(rig), (word, problem) => throw new InvalidDataException($"{word}: {problem}"));

    /// <summary>
    /// In units with y upwards, while the rig counts pixels downwards: the body's [0, -192] reads
    /// as (0, 3).
    /// </summary>
    Vector2 Place(int bone) => skeleton.Pose![bone].Translation;

    /// <summary>
    /// Takes the angle from where the matrix sends the x axis. Since y is turned over, the 90
    /// degrees that "wave" gives the arm read as -90.
    /// </summary>
    float AngleOf(int bone) => MathF.Atan2(skeleton.Pose![bone].M12, skeleton.Pose[bone].M11) * (180 / MathF.PI);
}
