namespace Engine.Skeletons;

public sealed record SkinEntry(int Slot, string Name, Attachment? Attachment);

/// <summary>A set of attachments for some of the slots. Several skins can be worn together.</summary>
public sealed class Skin(string name)
{
    readonly List<SkinEntry> entries = [];

    public string Name { get; } = name;

    /// <summary>In an order in which the last entry of a slot is the one that it shows at rest.</summary>
    public IReadOnlyList<SkinEntry> Entries => entries;

    public Attachment? Find(int slot, string name)
    {
        foreach (SkinEntry entry in entries)
            if (entry.Slot == slot && entry.Name == name) return entry.Attachment;
        return null;
    }

    /// <summary>Adds an attachment, or puts it in the place of one with the same name.</summary>
    public void Set(int slot, Attachment attachment)
    {
        attachment.Skin ??= this;
        SkinEntry entry = new(slot, attachment.Name, attachment);
        int old = entries.FindIndex(one => one.Slot == slot && one.Name == attachment.Name);
        if (old < 0) entries.Add(entry);
        else entries[old] = entry;
    }
}
