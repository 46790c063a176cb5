using Quelto.Norvek.Storage;

/// <summary>
/// The base of the game's save records. A record that nobody has stored yet fills itself with the values of a first play.
/// </summary>
public abstract class SaveBaseData<T> : StorageObject<T> where T : SaveBaseData<T>
{
    public override void OnLoaded()
    {
        base.OnLoaded();
        if (IsDefault) InitFromDefaults();
    }

    /// <summary>Puts the record into its first-play state, on top of what the constructor gave.</summary>
    public virtual void InitFromDefaults() { }
}
