/*
 * Builds a template with a single part in memory and an animation file on disk, runs
 * AnimationCheck on both and compares the message of the one problem, or null where none is
 * expected.
 */
using ContentBuilder;
using ContentBuilder.Check;
using Engine.Animation;
using Engine.Templates;

namespace Game.Tests;

public sealed class AnimationCheckTests
{
    /// <summary>The template puts the part at 0 1, at its own size.</summary>
    [Theory]
    [InlineData("hull", "position=\"0 1\"", "the position of 'hull' counts twice: Cart.prefab has it, too")]
    [InlineData("hull", "position=\"0 0.1\" scale=\"1 1\" angle=\"0\"", null)]
    [InlineData("hull", "position=\"0 1\" angle=\"0", null)] // broken: the build tells that
    [InlineData("hulk", "position=\"0 0.1\"", "Cart.prefab has no part 'hulk' below the animator")]
    public void A_key_that_repeats_its_template_and_a_part_that_this_lacks_are_found(string part, string key, string? expected)
    {
        using HeadlessHost host = new();
        SceneObject root = new("cart");
        new SceneObject("hull", root).LocalPosition = Vector2.UnitY;
        // The object stays empty. It serves as the key that leads the check from the animator to
        // the source file, where the keys are read.
        AnimationFile animation = new([]);
        root.Add<Animator>().Animation = animation;
        string file = Path.Combine(host.DataFolder, "Cart.anim");
        File.WriteAllText(file, $"""<Animation><State name="idle" length="1"><Part name="{part}"><Key at="0" {key}/></Part></State></Animation>""");

        Problems problems = new();
        AnimationCheck.Run(new Template(root), "Cart.prefab", new Dictionary<object, SourceFile> { [animation] = new("Cart.anim", file) }, problems);
        // SingleOrDefault gives null when nothing was reported and throws on more than one
        // problem, so a second message fails the test as well.
        Assert.Equal(expected, problems.All.SingleOrDefault()?.Message);
    }
}
