/*
 * Checks the numbers and links of fighters, survivors and the player's factors after their tables
 * have been read. Each rule reports on its own row and none stops the others, so one run shows all
 * mistakes. The rules for hit points and criticals look at the sum of a unit's property blocks,
 * not at each block.
 */
using ConfigData;

namespace ContentBuilder.Check;

/// <summary>Everybody who stands in a battle.</summary>
static class UnitCheck
{
    public static void Run(Content content)
    {
        foreach (Character.Data unit in content.Rows<Character.Data>())
        {
            content.Positive(unit, unit.Scale);
            content.Positive(unit, unit.MaxSpeed);
            content.Positive(unit, unit.RunCount);
            content.Positive(unit, unit.EnemyHpDelta);
            // Ids without a block drop out of the sum, and a unit without ids keeps the values of
            // a new block.
            CharacterProperty.Data stats = unit.BaseProperty.Select(id => content.Find<CharacterProperty.Data>(id)).OfType<CharacterProperty.Data>()
                .Aggregate(new CharacterProperty.Data(), (sum, block) => sum + block);
            content.Unless(unit, stats.Hp > 0, "its BaseProperty gives no hit points");
            // A unit with a CritRatio of 0 needs no Crit; with any other ratio, Crit must be above
            // 0.
            content.Unless(unit, stats.CritRatio == 0 || stats.Crit > 0, "its critical hits deal nothing, since its BaseProperty has no Crit");
            content.Unless(unit, unit.EnemyType == EEnemyType.Normal || content.Find<EnemyDrop.Data>(unit.Id) != null,
                "it is worth a reward, but has no EnemyDrop");
        }
        foreach (Survivor.Data survivor in content.Rows<Survivor.Data>())
            content.Unless(survivor, survivor is { Prefab: not null, RescueEffect: not null }, "it needs Prefab and RescueEffect");
        // Column names end in either spelling, so both must be matched or some columns would go
        // unchecked.
        Column[] perElement = [.. Column.Of(typeof(CharacterProperty.Data)).Where(column => column.Name.EndsWith("Series") || column.Name.EndsWith("Seris"))];
        foreach (CharacterProperty.Data block in content.Rows<CharacterProperty.Data>())
            foreach (Column series in perElement)
                content.Unless(block, series.Values(block).Count() == EnumData.ESeriesTypes.Length, $"{series.Name} needs a value for each element");
        content.Require<RobotProperty.Data>(0, "it goes for the player against enemies");
        content.Require<RobotProperty.Data>(1, "it goes for the player in PvP");
        foreach (RobotProperty.Data factors in content.Rows<RobotProperty.Data>())
        {
            content.Positive(factors, factors.AtkDelta);
            content.Positive(factors, factors.HpDelta);
            content.Positive(factors, factors.SpeedDelta);
        }
    }
}
