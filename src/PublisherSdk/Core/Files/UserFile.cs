namespace Quelto.Plimsa.Core.Files;

/// <summary>Writes files that only this user may read, and that are always whole: a new one is written beside the old and then takes its place.</summary>
public static class UserFile
{
    public static void Write(string path, ReadOnlySpan<byte> content)
    {
        string fresh = path + ".tmp";
        FileStreamOptions options = new() { Mode = FileMode.Create, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows()) options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        using (FileStream stream = new(fresh, options))
        {
            stream.Write(content);
            stream.Flush(true);
        }
        File.Move(fresh, path, true);
    }
}
