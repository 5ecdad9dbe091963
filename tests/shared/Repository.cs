/*
 * Walks up from the folder of the test binaries to the nearest one that holds Vell.slnx.
 */
namespace Vell.Engine.Testing;

/// <summary>Where tests find the authored files.</summary>
public static class Repository
{
    public static string Root { get; } = FindRoot(AppContext.BaseDirectory);
    public static string Content => Path.Combine(Root, "content");

    static string FindRoot(string folder)
    {
        // GetDirectoryName returns null for a root folder, which ends the search.
        while (!File.Exists(Path.Combine(folder, "Vell.slnx")))
            folder = Path.GetDirectoryName(folder) ?? throw new DirectoryNotFoundException("The tests run outside of the repository");
        return folder;
    }
}
