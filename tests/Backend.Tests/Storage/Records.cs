using Quelto.Norvek.Storage;

namespace Backend.Tests.Storage;

enum Metal { Tin = 2, Iron = 1 }

/// <summary>A record with a member of each kind.</summary>
[StorageObject("chest", false, false)]
sealed class Chest : StorageObject<Chest>
{
    public int gold;
    public int? keys;
    public long opened;
    public float weight;
    public Metal metal = Metal.Iron;
    public string? found;
    public List<int> slots = [];
    public Dictionary<int, int> gems = [];
    public Dictionary<Metal, int> locks = [];
    public HashSet<string> owners = [];

    /// <summary>Filled when nobody has ever saved the record.</summary>
    public string? welcome;

    public override void OnLoaded()
    {
        if (IsDefault) (welcome, gold) = ("new", 0);
    }
}

[StorageObject("map", false, false)]
sealed class TreasureMap : StorageObject<TreasureMap>
{
    public int rooms;
}

/// <summary>Stays on the device, and nobody can read its file.</summary>
[StorageObject("diary", true, true)]
sealed class Diary : StorageObject<Diary>
{
    public string text = "";
}
