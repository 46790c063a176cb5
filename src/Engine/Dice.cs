namespace Engine;

/// <summary>
/// Two sources of chance: <see cref="Play"/> decides what happens in the game and can be seeded to repeat it,
/// <see cref="Looks"/> is for everything that only meets eye and ear, so that looks never change the game.
/// </summary>
public static class Dice
{
    public static DiceSource Play { get; } = new();
    public static DiceSource Looks { get; } = new();
}
