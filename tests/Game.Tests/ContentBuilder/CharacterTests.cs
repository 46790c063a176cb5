/*
 * Reads the skeletons of the real project the way the build does and checks that each has the
 * animations, events, bones and points that its row names. SkeletonFolder turns a folder into the
 * bytes of an asset, and SkeletonAsset turns these into data, asking a PictureList for the
 * pictures. Both report problems into lists, which must be empty before the names are checked. The
 * first test checks the opposite, a rig that can't be read.
 */
using ContentBuilder;
using ContentBuilder.Skeletons;
using Engine.Drawing;
using Engine.Skeletons;
using Engine.Templates;

namespace Game.Tests.ContentBuilder;

/// <summary>The characters have what the code asks them for by name.</summary>
public sealed class CharacterTests
{
    [Fact]
    public void A_rig_like_itself_is_told()
    {
        DirectoryInfo folder = Directory.CreateTempSubdirectory("kestrune-");
        // The rig names its own folder as the one it is like. Following that would never end, so
        // Read must give null and report one problem.
        File.WriteAllText(Path.Combine(folder.FullName, SkeletonFolder.RigFile), $$"""{"like": "{{folder.Name}}"}""");
        Problems problems = new();
        Assert.Null(SkeletonFolder.Read("Assets/Bundles/Skeleton/snake", folder.FullName, problems, new(folder.FullName)));
        Assert.Contains("like", Assert.Single(problems.All).Message);
        folder.Delete(true);
    }

    /// <summary>
    /// Animations are separated by spaces, and a colon adds an event that the animation must
    /// contain: run1:walk_audio asks for run1 with walk_audio in it. A point is written as slot and
    /// attachment, so Rifle.PointFire is the attachment PointFire in the slot Rifle.
    /// </summary>
    [Theory]
    [InlineData("hero", "idle1 idle2 run1:walk_audio run2:walk_audio crouch crouch2 fall fall2 die reload fire:atk climb climb2 search search2 treat cheer",
        "dir Dir Rifle", "Rifle.PointFire")]
    [InlineData("walker", "idle run1 run2 atk:atk die catch jump hook climb", "", "arm-front-lower.PointPcatch")]
    [InlineData("runner", "idle run1 atk:atk die catch jump hook climb", "", "arm-front-lower.PointPcatch")]
    [InlineData("spitter", "idle run1 atk:atk die catch jump hook climb", "", "face.PointFire")]
    [InlineData("brute", "idle run1 atk:atk die catch jump hook climb", "", "arm-front-lower.PointPcatch")]
    [InlineData("bomber", "idle run1 atk:atk die sprint skill1 climb", "", "arm-front-lower.PointPcatch")]
    [InlineData("digger", "idle run1 atk:atk die born climb", "", "face.PointFire")]
    [InlineData("discus", "idle run1 atk:atk die skill climb", "", "face.PointFire")]
    [InlineData("ironcap", "idle run1 atk:atk die skill:atk climb", "", "face.PointFire")]
    [InlineData("ramcap", "idle run1 atk:atk die setout skill climb", "", "face.PointFire")]
    [InlineData("nightcap", "idle run1 die birth skill", "", "body.PointFire")]
    [InlineData("bat", "idle run1 store atk die", "", "body.PointFire")]
    [InlineData("survivor", "idle1 idle2 idle3 run reward:atk climb", "reward aura1 aura3b", "fire.fire")]
    [InlineData("survivor2", "idle1 idle2 idle3 run reward:atk climb", "reward aura1 aura3b", "fire.fire")]
    public void A_character_has_its_animations_events_bones_and_points(string name, string animations, string bones, string point)
    {
        Problems problems = new();
        DirectoryInfo cache = Directory.CreateTempSubdirectory("kestrune-");
        byte[] asset = SkeletonFolder.Read($"Assets/Bundles/Skeleton/{name}",
            Path.Combine(TablePackage.Assets, "Bundles/Skeleton", name), problems, new(cache.FullName))!.Value.Asset;
        // The asset is already in memory as bytes, so the cache can go before they are read.
        cache.Delete(true);
        PictureList source = new();
        SkeletonData data = SkeletonAsset.Read(asset, name, source);
        Assert.Empty(problems.All);
        Assert.Empty(source.Problems);

        foreach (string animation in animations.Split(' '))
        {
            string[] parts = animation.Split(':');
            Assert.True(data.TryFindAnimation(parts[0], out SkeletonAnimation? found), $"{name} lacks the animation {parts[0]}");
            if (parts.Length > 1) Assert.Contains(found.Events, one => one.Name == parts[1]);
        }
        // Splitting an empty string gives one empty name, which would be searched as a bone.
        // Removing it lets characters without required bones pass.
        foreach (string bone in bones.Split(' ', StringSplitOptions.RemoveEmptyEntries)) Assert.True(data.FindBone(bone) >= 0, $"{name} lacks the bone {bone}");
        string[] place = point.Split('.');
        Assert.IsType<PointAttachment>(data.DefaultSkin!.Find(data.FindSlot(place[0]), place[1]));
    }

    /// <summary>Knows which pictures there are, not how they look.</summary>
    sealed class PictureList : ITemplateSource
    {
        public List<TemplateProblem> Problems { get; } = [];

        public Template? FindTemplate(string path) => null;

        /// <summary>
        /// A picture exists if the drawing has a group with its name as id. The closing quote is
        /// part of the search, so head doesn't match head2. The sprite is a single blank pixel, and
        /// null tells the reader that the picture is missing.
        /// </summary>
        public EngineObject? FindAsset(string path, Type type) =>
            Skin(path).Contains($"<g id=\"{Path.GetFileNameWithoutExtension(path)}\"", StringComparison.Ordinal)
                ? new Sprite { Texture = new(1, 1, new byte[4]), UV = default, Size = new(1, 1) }
                : null;

        public void Report(TemplateProblem problem) => Problems.Add(problem);

        /// <summary>
        /// The folder of a picture stands for one drawing: Assets/A/hero/head.png is looked up in
        /// A/hero.svg below the real assets. A missing drawing throws instead of counting as a
        /// missing picture.
        /// </summary>
        static string Skin(string path) => File.ReadAllText($"{TablePackage.Assets}/{Path.GetDirectoryName(path)!["Assets/".Length..]}.svg");
    }
}
