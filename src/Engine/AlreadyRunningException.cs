namespace Engine;

/// <summary>Another copy of the game has the data folder, and its window comes to the front: the player has what he wanted.</summary>
public sealed class AlreadyRunningException(string message) : IOException(message);
