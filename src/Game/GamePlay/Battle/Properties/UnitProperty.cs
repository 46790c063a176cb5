using ConfigData;

namespace GamePlay.Battle;

/// <summary>A unit's own copies of the rows that it uses, with everything that it has learnt in this battle. The tables stay as they are.</summary>
public sealed class UnitProperty
{
    readonly int unitId;

    /// <summary>Only stats of these characters count for the unit.</summary>
    readonly List<int> baseCharIdList = [];

    internal readonly RowOverlay<Skill, Skill.Data> skillProp = new(static (row, more) => row + more);
    internal readonly RowOverlay<Bullet, Bullet.Data> bulletProp = new(static (row, more) => row + more);
    internal readonly RowOverlay<Bomb, Bomb.Data> bombProp = new(static (row, more) => row + more);
    internal readonly RowOverlay<Trap, Trap.Data> trapProp = new(static (row, more) => row + more);
    internal readonly RowOverlay<Summoner, Summoner.Data> summonerProp = new(static (row, more) => row + more);

    public UnitProperty(int unitId, int charId)
    {
        this.unitId = unitId;
        this.charId = charId;
    }

    public int charId { get; }

    /// <summary>The sum of all stats.</summary>
    public CharacterProperty.Data characterProp { get; } = new();

    /// <summary>Takes the stats with which the character is born.</summary>
    internal void Init()
    {
        int[] born = Character.Get(charId)!.BaseProperty;
        foreach (int id in born)
            if (CharacterProperty.Get(id) is { } row) baseCharIdList.Add(row.CharId);
        foreach (int id in born) UpgradeCharacterProperty(id);
    }

    public void UpgradeCharacterProperty(int id)
    {
        if (CharacterProperty.Get(id) is not { } row || !baseCharIdList.Contains(row.CharId)) return;
        _ = characterProp + row;
        foreach (int skill in row.Skills) skillProp.Upgrade(skill);
        BattleManager.Instance.units.ReCalcCharProp(unitId);
    }
}
