/*
 * Checks what SourceFile.AllIn lists below a folder. One test builds a throwaway folder in which
 * content and leftovers lie side by side, the other lists the real bundles and looks for paths
 * that become equal once case is ignored.
 */
using ContentBuilder;

namespace Game.Tests.ContentBuilder;

public sealed class SourceFileTests
{
    [Fact]
    public void What_editors_and_file_managers_leave_beside_the_content_is_none()
    {
        string folder = Directory.CreateTempSubdirectory().FullName;
        try
        {
            Directory.CreateDirectory(Path.Combine(folder, "Bundles", "UI"));
            foreach (string name in (string[])["b.prefab", "a.svg", "b.prefab~", "#b.prefab#"]) File.WriteAllText(Path.Combine(folder, "Bundles", "UI", name), "");
            foreach (string name in (string[])[".DS_Store", ".b.prefab.swp"])
            {
                // These names begin with a dot, and on Windows the file also gets the hidden
                // attribute, so the case means the same on each system.
                string file = Path.Combine(folder, "Bundles", "UI", name);
                File.WriteAllText(file, "");
                // On Windows a dot alone hides nothing.
                if (OperatingSystem.IsWindows()) File.SetAttributes(file, FileAttributes.Hidden);
            }
            // "b.prefab" was written before "a.svg", yet "a.svg" is expected first, so the order
            // of the list is checked along with its content.
            Assert.Equal(["Assets/Bundles/UI/a.svg", "Assets/Bundles/UI/b.prefab"], SourceFile.AllIn(folder, "Bundles").Select(static file => file.Path));
        }
        finally
        {
            Directory.Delete(folder, true);
        }
    }

    /// <summary>Windows and macOS would keep one of the two.</summary>
    [Fact]
    public void No_two_files_differ_only_in_capital_letters() =>
        Assert.Empty(SourceFile.AllIn(TablePackage.Assets, "Bundles").GroupBy(static file => file.Path, StringComparer.OrdinalIgnoreCase)
            .Where(static group => group.Count() > 1).Select(static group => group.Key));
}
