namespace Engine;

/// <summary>Files that are whole at every moment, also when the process or the whole machine stops in the middle.</summary>
public static class WholeFile
{
    const int Tries = 20, MillisecondsBetweenTries = 50;

    /// <summary>
    /// Reads a file whose owner would start empty without it, and then overwrite it. A backup or a virus scanner may hold the file: it gets a second
    /// to let go.
    /// </summary>
    public static byte[] Read(string path)
    {
        for (int left = Tries; ; left--)
        {
            try { return File.ReadAllBytes(path); }
            catch (IOException) when (left > 1 && File.Exists(path)) { Thread.Sleep(MillisecondsBetweenTries); }
        }
    }

    /// <summary>Writes beside the old file, waits until the disk really has it, and only then takes its place.</summary>
    public static void Write(string path, byte[] content)
    {
        string fresh = path + ".tmp";
        using (FileStream file = new(fresh, FileMode.Create, FileAccess.Write))
        {
            file.Write(content);
            file.Flush(true);
        }
        File.Move(fresh, path, true);
    }
}
