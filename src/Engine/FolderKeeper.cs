namespace Engine;

/// <summary>Keeps a data folder for one running game: two would write over each other's progress. A game that is killed lets go of it.</summary>
sealed class FolderKeeper : IDisposable
{
    readonly FileStream held;
    readonly string call;

    /// <summary>Throws when another game has the folder, and calls its window.</summary>
    public FolderKeeper(string folder)
    {
        Directory.CreateDirectory(folder);
        call = Path.Combine(folder, "come-forward");
        string file = Path.Combine(folder, "running.lock");
        try { held = new(file, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None); }
        catch (IOException) when (File.Exists(file))
        {
            File.WriteAllBytes(call, []);
            throw new AlreadyRunningException($"The game already runs, and its window comes to the front. Both would save to {folder}.");
        }
        File.Delete(call);
    }

    /// <summary>Somebody has started the game a second time since the last question.</summary>
    public bool WasCalled()
    {
        if (!File.Exists(call)) return false;
        File.Delete(call);
        return true;
    }

    public void Dispose() => held.Dispose();
}
