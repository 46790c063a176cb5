/*
 * Turns the XML text of an animation into an AnimationFile. Read parses the text, ReadState makes
 * one clip of each element below the root, and ReadPart splits the keys of a part into a separate
 * curve for each number. Mistakes in single elements go to the source with file and line while
 * reading goes on; text that is no well-formed XML gives a file without states.
 */
using System.Numerics;
using System.Xml;
using System.Xml.Linq;
using Engine.Drawing;
using Engine.Templates;

namespace Engine.Animation;

/// <summary>
/// Reads the states of an animator.
/// <code>
/// &lt;Animation&gt;
///   &lt;State name="idle" length="1.2" loop="true"&gt;
///     &lt;Part name="lamp"&gt;
///       &lt;Key at="0" alpha="0.4"/&gt;
///       &lt;Key at="0.6" alpha="1" position="0 6" ease="OutQuad"/&gt;
///     &lt;/Part&gt;
///     &lt;Event at="0.6" text="atk"/&gt;
///   &lt;/State&gt;
/// &lt;/Animation&gt;
/// </code>
/// A key's ease is the way to it from the key before. A looping state leads back to its first keys by itself.
/// </summary>
public sealed class AnimationReader
{
    static readonly string[] KeyAttributes = ["at", "ease", "position", "scale", "angle", "alpha", "color", "active", "picture"];

    readonly string file;
    readonly ITemplateSource source;

    AnimationReader(string file, ITemplateSource source)
    {
        this.file = file;
        this.source = source;
    }

    public static AnimationFile Read(string text, string file, ITemplateSource source)
    {
        AnimationReader reader = new(file, source);
        try
        {
            XElement root = XDocument.Parse(text, LoadOptions.SetLineInfo).Root!;
            return new([.. root.Elements().Select(reader.ReadState)]);
        }
        catch (XmlException exception)
        {
            source.Report(new(file, exception.LineNumber, exception.Message));
            return new([]);
        }
    }

    AnimationClip ReadState(XElement state)
    {
        Expect(state, "State", "name", "length", "loop");
        float length = Value<float>(state, "length");
        bool loops = Value<bool>(state, "loop");
        List<ClipPart> parts = [];
        List<ClipEvent> events = [];
        foreach (XElement child in state.Elements())
        {
            // What isn't a Part is checked as an Event; if it is neither, Expect reports it and it
            // is left out.
            if (child.Name == "Part") parts.Add(ReadPart(child, length, loops));
            else if (Expect(child, "Event", "at", "call", "text"))
                events.Add(new(Time(child, length), Text(child, "call", "AnimEvent"), Text(child, "text", "")));
        }
        // Playhead.Pass walks the times with one rising index and stops at the first that is still
        // ahead: unsorted, an event at 0.2 behind one at 0.6 would wait for 0.6. Events at the
        // same time keep their order in the text.
        return new() { Name = Text(state, "name", ""), Length = length, Loops = loops, Parts = parts, Events = [.. events.OrderBy(one => one.At)] };
    }

    ClipPart ReadPart(XElement part, float length, bool loops)
    {
        Expect(part, "Part", "name");
        // Kept as an array because the curves below go through the keys again and again; a lazy
        // query would repeat the reports of Expect each time.
        XElement[] keys = [.. part.Elements().Where(key => Expect(key, "Key", KeyAttributes))];
        // A part without a name gets "", which Animator takes as its own object. A position of "0
        // 6" becomes a key of 0 in X and one of 6 in Y.
        return new(Text(part, "name", ""))
        {
            X = Read<Vector2>("position", static value => value.X),
            Y = Read<Vector2>("position", static value => value.Y),
            ScaleX = Read<Vector2>("scale", static value => value.X),
            ScaleY = Read<Vector2>("scale", static value => value.Y),
            Angle = Read<float>("angle", static value => value),
            Alpha = Read<float>("alpha", static value => value),
            Red = Read<Color>("color", static value => value.R),
            Green = Read<Color>("color", static value => value.G),
            Blue = Read<Color>("color", static value => value.B),
            Active = [.. With("active").Select(key => (Time(key, length), Value<bool>(key, "active")))],
            Pictures = [.. With("picture").Select(key => (Time(key, length), Picture(key)!)).Where(one => one.Item2 != null)],
        };

        // A key without the attribute is no stop for that curve: the value travels on to the next
        // key that has it.
        IEnumerable<XElement> With(string attribute) => keys.Where(key => key.Attribute(attribute) != null);

        Curve? Read<T>(string attribute, Func<T, float> number) where T : struct
        {
            // From alpha 0.4 at 0 to alpha 1 at 0.6 with OutQuad, the curve stands at 0.85 after
            // 0.3 seconds.
            IEnumerable<CurveKey> read = With(attribute).Select(key => new CurveKey(Time(key, length), number(Value<T>(key, attribute)), Value<Ease>(key, "ease")));
            // Curve needs rising times. Of two keys at one time the later in the text wins from
            // there on, which makes a jump.
            CurveKey[] all = [.. read.OrderBy(key => key.Time)];
            // Null means that the state leaves this value alone; Curve itself needs at least one
            // key.
            return all.Length == 0 ? null : loops ? Curve.Loop(all, length) : new(all);
        }
    }

    Sprite? Picture(XElement key)
    {
        string path = Assets.AssetExtensionAttribute.FullPath(Text(key, "picture", ""), typeof(Sprite));
        if (source.FindAsset(path, typeof(Sprite)) is Sprite sprite) return sprite;
        Report(key, $"there is no picture {path}");
        return null;
    }

    float Time(XElement element, float length)
    {
        float at = Value<float>(element, "at");
        // A time out of range is reported but still returned as it is.
        if (at < 0 || at > length) Report(element, $"at=\"{at}\": expected a time from 0 to the state's length of {length}");
        return at;
    }

    T Value<T>(XElement element, string attribute) where T : struct
    {
        // A missing attribute is no mistake: it gives 0, false or Ease.Smooth.
        if (element.Attribute(attribute)?.Value is not { } text) return default;
        // One number is a scale in both directions.
        if (attribute == "scale" && !text.Trim().Contains(' ')) text = $"{text} {text}";
        if (ValueText.TryParse(text, typeof(T), out object? value, out string expected)) return (T)value!;
        Report(element, $"{attribute}=\"{text}\": expected {expected}");
        return default;
    }

    static string Text(XElement element, string attribute, string missing) => element.Attribute(attribute)?.Value ?? missing;

    /// <summary>
    /// Only a wrong name makes the result false; unknown attributes are reported and otherwise
    /// ignored.
    /// </summary>
    bool Expect(XElement element, string name, params ReadOnlySpan<string> attributes)
    {
        if (element.Name != name) Report(element, $"expected {name}, found {element.Name}");
        foreach (XAttribute attribute in element.Attributes())
            if (!attributes.Contains(attribute.Name.LocalName)) Report(element, $"{name} has no '{attribute.Name}'");
        return element.Name == name;
    }

    void Report(XElement element, string message) => source.Report(new(file, ((IXmlLineInfo)element).LineNumber, message));
}
