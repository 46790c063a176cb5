/*
 * Adds, multiplies and sums float arrays element by element. The operations on two arrays demand
 * equal lengths and throw otherwise, rather than cutting to the shorter one. Multiplying two
 * arrays clones the left one and leaves the work to MultiplyInPlace, which is the operation that
 * overwrites its input. Null arrays are refused with an exception except by SumPrecise, which
 * counts them as empty.
 */
namespace MathExtensions;

/// <summary>Arithmetic on whole arrays. Results are new arrays, but for the operation that says otherwise.</summary>
public static class FloatArrayExtensions
{
    public static float[] Add(this float[] array, float value)
    {
        ArgumentNullException.ThrowIfNull(array);
        return Array.ConvertAll(array, element => element + value);
    }

    public static float[] Add(this float[] left, float[] right)
    {
        ArgumentNullException.ThrowIfNull(left);
        ArgumentNullException.ThrowIfNull(right);
        // Checked before anything is allocated, so a mismatch yields no partial result.
        if (left.Length != right.Length) throw new ArgumentException($"数组长度不匹配，无法进行逐元素加法。左边长度: {left.Length}, 右边长度: {right.Length}");
        float[] sums = new float[left.Length];
        for (int i = 0; i < sums.Length; i++) sums[i] = left[i] + right[i];
        return sums;
    }

    /// <summary>
    /// The null check happens inside Sum. An empty array gives just the value.
    /// </summary>
    public static float SumAndAdd(this float[] array, float value) => array.Sum() + value;

    public static float Sum(this float[] array)
    {
        ArgumentNullException.ThrowIfNull(array);
        float sum = 0;
        // Adds from left to right in float, so small elements can vanish beside a large running
        // sum; SumPrecise keeps them.
        foreach (float element in array) sum += element;
        return sum;
    }

    /// <summary>A sum that carries the rounding errors along.</summary>
    public static float SumPrecise(this float[]? array)
    {
        float sum = 0, lost = 0;
        foreach (float element in array ?? [])
        {
            // Takes back what the previous addition lost. For 16777216, 1, 1 a plain float sum
            // stays at 16777216: here the first 1 leaves lost at -1, so the next step adds 2 and
            // reaches 16777218.
            float next = element - lost;
            float total = sum + next;
            // The order matters: total - sum is what really arrived, and subtracting next leaves
            // the error. Simplified by algebra it would be 0, and the correction would be gone.
            lost = total - sum - next;
            sum = total;
        }
        return sum;
    }

    public static float[] Multiply(this float[] left, float[] right)
    {
        ArgumentNullException.ThrowIfNull(left);
        ArgumentNullException.ThrowIfNull(right);
        if (left.Length != right.Length) throw new ArgumentException($"数组长度不匹配。左边长度: {left.Length}, 右边长度: {right.Length}");
        // The copy keeps the caller's left array unchanged, as the next step writes into its
        // target.
        float[] products = (float[])left.Clone();
        products.MultiplyInPlace(right);
        return products;
    }

    public static float[] Multiply(this float[] array, float scalar)
    {
        ArgumentNullException.ThrowIfNull(array);
        // A scalar of 0 gives plain zeros even where an element is NaN or infinite, for which the
        // multiplication would give NaN.
        return scalar == 0 ? new float[array.Length] : Array.ConvertAll(array, element => element * scalar);
    }

    public static void MultiplyInPlace(this float[] left, float[] right)
    {
        // Nulls and unequal lengths share one exception here, and it comes before the first write,
        // so left is never half multiplied.
        if (left == null || right == null || left.Length != right.Length) throw new ArgumentException("Invalid arrays for in-place multiplication");
        for (int i = 0; i < left.Length; i++) left[i] *= right[i];
    }
}
