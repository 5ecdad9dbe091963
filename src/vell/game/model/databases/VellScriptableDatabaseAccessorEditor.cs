namespace Vell.Game.Model;

/// <summary>The database for tools that work outside of any container.</summary>
public static class VellScriptableDatabaseAccessorEditor
{
    [ThreadStatic] static (World World, VellScriptableDatabase Database)? known;

    /// <summary>Made at first use and kept as long as the world.</summary>
    public static VellScriptableDatabase DB
    {
        get
        {
            if (known is not { } made || made.World != World.Current) known = made = (World.Current, new(World.Current, new ReleaseBuildService()));
            return made.Database;
        }
    }
}
