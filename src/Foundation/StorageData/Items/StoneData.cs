namespace Structure;

/// <summary>A stack of equal gems.</summary>
public sealed class StoneData : SavedItem
{
    public int id;
    public int count;
    public bool isNew = true;
    public bool isLock; // the player keeps it out of merging
    public bool noShadow; // its cell is never darkened

    public StoneData() { }

    public StoneData(int id, int count) => (this.id, this.count) = (id, count);

    public StoneData(int id, int count, bool isNew, bool isLock, bool noShadow) : this(id, count) =>
        (this.isNew, this.isLock, this.noShadow) = (isNew, isLock, noShadow);
}
