/// <summary>A record that remembers when something began.</summary>
public interface IHasStamps
{
    /// <summary>Stamps in the future become now: a clock that was once ahead earns nothing, and nobody has to wait until then.</summary>
    void SetBackStamps(DateTime now, long seconds);
}
