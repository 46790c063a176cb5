namespace GamePlay.Battle;

/// <summary>Parameters of an effect that sets off further skills of its owner each time that its moment comes.</summary>
public record struct ListOfSkills
{
    /// <summary>The keys of the skills' rows.</summary>
    public List<int>? skillIds;
}
