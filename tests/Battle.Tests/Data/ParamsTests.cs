/*
 * Checks how Params adds up the number records that several rows give to one effect, gem or skill.
 * One test finds every such record by reflection and adds an empty one to itself; the other
 * follows a small record, Sample, through each rule of adding.
 */
using System.Reflection;
using GamePlay.Battle;

namespace Game.Tests.Battle;

/// <summary>What several rows give to one class.</summary>
public sealed class ParamsTests
{
    /// <summary>A field of a kind that can't be added up would show in the middle of a battle.</summary>
    [Fact]
    public void The_numbers_of_every_class_can_be_added_up()
    {
        MethodInfo add = typeof(Params).GetMethod(nameof(Params.Add))!;
        // Takes the closed generic bases of all classes, keeps those that come down from a summed
        // family, and collects their first type argument, each record once.
        Type[] records = [.. typeof(Params).Assembly.GetTypes().Select(static type => type.BaseType).OfType<Type>()
            .Where(static type => type is { IsGenericType: true, ContainsGenericParameters: false } && IsSummed(type))
            .Select(static type => type.GenericTypeArguments[0]).Where(static record => record.IsValueType).Distinct()];
        // Guards the search itself: if it found nothing, the loop would pass without testing
        // anything.
        Assert.True(records.Length > 80);
        foreach (Type record in records)
        {
            object empty = Activator.CreateInstance(record)!;
            add.MakeGenericMethod(record).Invoke(null, [empty, empty]);
        }
    }

    static bool IsSummed(Type? type)
    {
        Type[] summed = [typeof(ParamEffect<>), typeof(ParamGemEffect<>), typeof(ParamSkill<>)];
        // Climbs the base classes until one is a summed family or none is left.
        return type is { IsGenericType: true } && summed.Contains(type.GetGenericTypeDefinition()) || type?.BaseType is { } above && IsSummed(above);
    }

    [Fact]
    public void Amounts_add_up_switches_stay_on_lists_join_and_of_ids_the_latest_holds()
    {
        // 2 + 3 gives 5, while the largest of 9 and 4 is 9. What the second row leaves out does
        // not wipe the first: the switch, the id and the size stay.
        Sample sum = Params.Sum<Sample>(["""{"amount": 2, "isOn": true, "list": [1], "skillId": 7, "size": 1.5, "most": 9}""", """{"amount": 3, "list": [2, 3], "most": 4}"""]);
        Assert.Equal((5, true, 7, 1.5f, 9), (sum.amount, sum.isOn, sum.skillId, sum.size, sum.most));
        Assert.Equal([1, 2, 3], sum.list!);
        Assert.Equal((8, 2), (Params.Add(sum, new() { skillId = 8, size = 2 }).skillId, Params.Add(sum, new() { skillId = 8, size = 2 }).size));
    }

    public record struct Sample
    {
        public int amount, skillId;
        public bool isOn;
        public List<int>? list;
        [Latest] public float size;
        [Largest] public int most;
    }
}
