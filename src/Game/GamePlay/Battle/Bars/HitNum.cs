namespace GamePlay.Battle;

/// <summary>A number that rises from a hit.</summary>
public sealed class HitNum : Component
{
    public void Show(Vector2 pos, string? num, ResourceArgs args) => throw new NotImplementedException();
}
