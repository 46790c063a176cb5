/*
 * Turns a line of test data into a scene object with one collider: kind, size and "at" with a
 * place are needed, scale and angle may follow.
 */
using System.Globalization;
using System.Numerics;
using Engine.Physics;

namespace Engine.Tests.Physics;

/// <summary>Makes colliders from texts like "box 2 1 at 3 4 scale -1 2 angle 90".</summary>
static class Shapes
{
    public static Collider Make(string text, string name = "shape")
    {
        string[] words = text.Split(' ');
        SceneObject thing = new(name);
        // The words between the kind and "at" are the size, one number for a circle and two for
        // the others.
        int end = Array.IndexOf(words, "at");
        string[] size = words[1..end];
        // Any kind but box and circle becomes a capsule.
        Collider collider = words[0] switch
        {
            "box" => Set(thing.Add<BoxCollider>(), box => box.Size = Pair(size, 0)),
            "circle" => Set(thing.Add<CircleCollider>(), circle => circle.Radius = Number(size[0])),
            _ => Set(thing.Add<CapsuleCollider>(), capsule => capsule.Size = Pair(size, 0)),
        };
        thing.LocalPosition = Pair(words, end + 1);
        if (Array.IndexOf(words, "scale") is > 0 and int scale) thing.LocalScale = Pair(words, scale + 1);
        if (Array.IndexOf(words, "angle") is > 0 and int angle) thing.LocalAngle = Number(words[angle + 1]);
        return collider;
    }

    static T Set<T>(T collider, Action<T> set)
    {
        set(collider);
        return collider;
    }

    static Vector2 Pair(string[] words, int at) => new(Number(words[at]), Number(words[at + 1]));
    /// <summary>
    /// The invariant culture reads "0.64" alike under every regional setting.
    /// </summary>
    static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);
}
