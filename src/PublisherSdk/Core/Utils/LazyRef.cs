namespace Quelto.Plimsa.Core.Utils;

/// <summary>A value that is made when somebody first asks for it, and once more after a reset.</summary>
public sealed class LazyRef<T>
{
    readonly Func<T> _valueFactory;
    readonly LazyThreadSafetyMode _mode;
    Lazy<T> lazy;

    public LazyRef(Func<T> valueFactory, LazyThreadSafetyMode mode = LazyThreadSafetyMode.ExecutionAndPublication)
    {
        ArgumentNullException.ThrowIfNull(valueFactory);
        (_valueFactory, _mode) = (valueFactory, mode);
        lazy = new(valueFactory, mode);
    }

    public T Reference => lazy.Value;
    public bool IsValueCreated => lazy.IsValueCreated;

    public void Reset() => lazy = new(_valueFactory, _mode);
}
