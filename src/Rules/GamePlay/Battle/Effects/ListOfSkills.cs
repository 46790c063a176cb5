namespace GamePlay.Battle;

/// <summary>Parameters of an effect that lets further skills act each time.</summary>
public record struct ListOfSkills : IAdditionOperators<ListOfSkills, ListOfSkills, ListOfSkills>
{
    public List<int>? skillIds;

    public static ListOfSkills operator +(ListOfSkills a, ListOfSkills b) => new() { skillIds = EffectSkills.Join(a.skillIds, b.skillIds) };
}
