using System.Numerics;
using System.Xml;
using System.Xml.Linq;
using Engine;
using Engine.Animation;
using Engine.Templates;

namespace ContentBuilder.Check;

/// <summary>
/// An animation adds to the places and angles that a template gives its parts, and multiplies their sizes. So a key that repeats
/// such a value counts it twice, and the part flies off. A part that the template lacks can't be moved at all.
/// </summary>
public static class AnimationCheck
{
    /// <param name="template">The template whose animators are looked at.</param>
    /// <param name="path">Its path.</param>
    /// <param name="animations">The files of all animations.</param>
    /// <param name="problems">Takes what is wrong.</param>
    public static void Run(Template template, string path, IReadOnlyDictionary<object, SourceFile> animations, Problems problems)
    {
        List<Animator> animators = [];
        template.Root.GetAllBelow(animators, true);
        foreach (Animator animator in animators)
        {
            if (animator.Animation == null || !animations.TryGetValue(animator.Animation, out SourceFile? file) || Markup.Read(file.File) is not { } root)
                continue;
            foreach (XElement part in root.Descendants("Part"))
            {
                if (PartOf(animator, part.Attribute("name")?.Value ?? "") is not { } thing)
                {
                    Tell(part, $"{path} has no part '{part.Attribute("name")?.Value}' below the animator");
                    continue;
                }
                Check(part, "position", thing.Rect?.AnchoredPosition ?? thing.LocalPosition, Vector2.Zero);
                Check(part, "scale", thing.LocalScale, Vector2.One);
                Check(part, "angle", new(thing.LocalAngle), Vector2.Zero);
            }

            void Check(XElement part, string value, Vector2 own, Vector2 none)
            {
                if (own == none) return;
                foreach (XElement key in part.Elements("Key").Where(HasOwn))
                    Tell(key, $"the {value} of '{part.Attribute("name")?.Value}' counts twice: {path} has it, too");

                bool HasOwn(XElement key) => ValueText.Numbers(key.Attribute(value)?.Value ?? "") is [var x, ..] numbers && new Vector2(x, numbers[^1]) == own;
            }

            // Once is enough, however many templates are made of this one.
            void Tell(IXmlLineInfo place, string message)
            {
                if (!problems.All.Any(known => known.File == file.Path && known.Line == place.LineNumber)) problems.Add(file.Path, place.LineNumber, message);
            }
        }
    }

    static SceneObject? PartOf(Animator animator, string name) =>
        name == "" ? animator.Owner : name.Contains('/') ? animator.Owner.Find(name) : animator.Owner.FindBelow(name);
}
