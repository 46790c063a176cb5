namespace Engine;

/// <summary>Files that are whole at every moment, also when the process or the whole machine stops in the middle.</summary>
public static class WholeFile
{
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
