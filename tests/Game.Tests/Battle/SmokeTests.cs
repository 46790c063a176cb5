namespace Game.Tests.Battle;

public class SmokeTests
{
    [Fact]
    public void Starts()
    {
        using BattleWorld world = new();
    }
}
