namespace Engine.Drawing;

/// <summary>Values that change over a life or along a length: the keys stand at even distances from 0 to 1.</summary>
static class Ramp
{
    public static float At(float[] keys, float place, float missing = 1)
    {
        if (keys.Length < 2) return keys.Length == 0 ? missing : keys[0];
        int key = Find(keys.Length, ref place);
        return keys[key] + (keys[key + 1] - keys[key]) * place;
    }

    public static Color At(Color[] keys, float place)
    {
        if (keys.Length < 2) return keys.Length == 0 ? Color.White : keys[0];
        int key = Find(keys.Length, ref place);
        return Color.Lerp(keys[key], keys[key + 1], place);
    }

    /// <summary>The key before the place; the place becomes the way to the next one.</summary>
    static int Find(int count, ref float place)
    {
        place = Math.Clamp(place, 0, 1) * (count - 1);
        int key = Math.Min((int)place, count - 2);
        place -= key;
        return key;
    }
}
