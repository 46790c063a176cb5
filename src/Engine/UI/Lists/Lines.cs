namespace Engine.UI.Lists;

/// <summary>Where the lines of a recycled view begin. Each can have a length of its own, known once it has been in sight.</summary>
sealed class Lines
{
    /// <summary>One more than there are lines: the last is the end of all.</summary>
    float[] starts = [0];

    /// <summary>The room between two lines.</summary>
    float gap;

    /// <summary>The length of a line that hasn't been in sight.</summary>
    float usual;

    public int Count { get; private set; }

    public float End => starts[Count] - (Count > 0 ? gap : 0);

    public float this[int line] => starts[line];

    /// <summary>Lines that are there already keep their length.</summary>
    public void Resize(int count, float first, float length, float gap)
    {
        if (starts.Length <= count) Array.Resize(ref starts, Math.Max(count + 1, starts.Length * 2));
        int known = gap == this.gap && length == usual && first == starts[0] ? Math.Min(Count, count) : 0;
        this.gap = gap;
        usual = length;
        starts[0] = first;
        for (int line = known; line < count; line++) starts[line + 1] = starts[line] + length + gap;
        Count = count;
    }

    /// <summary>Corrects a line's length; gives the way by which all that follows has moved.</summary>
    public float SetLength(int line, float length)
    {
        float way = starts[line] + length + gap - starts[line + 1];
        if (MathF.Abs(way) < 0.01f) return 0;
        for (int next = line + 1; next <= Count; next++) starts[next] += way;
        return way;
    }

    /// <summary>The line at a place; the last one for places behind it.</summary>
    public int At(float place)
    {
        int found = Array.BinarySearch(starts, 0, Count, place);
        return found >= 0 ? found : Math.Max(0, ~found - 1);
    }

    public int Nearest(float place)
    {
        int line = At(place);
        return line + 1 < Count && starts[line + 1] - place < place - starts[line] ? line + 1 : line;
    }
}
