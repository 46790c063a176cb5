namespace GamePlay.Battle;

/// <summary>Parameters of an effect that lets further skills act each time.</summary>
public record struct ListOfSkills
{
    public List<int>? skillIds;
}
