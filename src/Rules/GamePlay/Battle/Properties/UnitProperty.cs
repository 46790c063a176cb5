using ConfigData;

namespace GamePlay.Battle;

/// <summary>A unit's own copies of the rows that it uses, with everything that it has learnt in this battle. The tables stay as they are.</summary>
public sealed class UnitProperty
{
    readonly int unitId;

    /// <summary>The rows of stats with which the character is born. A further one counts only if it is meant for the same character.</summary>
    readonly int[] born;

    internal readonly RowOverlay<Skill, Skill.Data> skillProp = new(static (row, more) => row + more);
    internal readonly RowOverlay<Bullet, Bullet.Data> bulletProp = new(static (row, more) => row + more);
    internal readonly RowOverlay<Bomb, Bomb.Data> bombProp = new(static (row, more) => row + more);
    internal readonly RowOverlay<Trap, Trap.Data> trapProp = new(static (row, more) => row + more);
    internal readonly RowOverlay<Summoner, Summoner.Data> summonerProp = new(static (row, more) => row + more);

    public UnitProperty(int unitId, int charId)
    {
        this.unitId = unitId;
        this.charId = charId;
        born = Character.Get(charId)!.BaseProperty;
    }

    public int charId { get; }

    /// <summary>The sum of all stats.</summary>
    public CharacterProperty.Data characterProp { get; } = new();

    internal void Init()
    {
        foreach (int id in born) UpgradeCharacterProperty(id);
    }

    public void UpgradeCharacterProperty(int id)
    {
        if (CharacterProperty.Get(id) is not { } row || !Counts(row)) return;
        // The sum is no new row: the left one grows.
        _ = characterProp + row;
        foreach (int skill in row.Skills) skillProp.Upgrade(skill);
        BattleManager.Instance.units.ReCalcCharProp(unitId);
    }

    bool Counts(CharacterProperty.Data row)
    {
        foreach (int id in born)
            if (CharacterProperty.Get(id)?.CharId == row.CharId) return true;
        return false;
    }
}
