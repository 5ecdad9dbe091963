namespace Vell.Framework.AssetBundles;

// Not used by the game: all types in this file.

/// <summary>Tells from which changeset the build was made.</summary>
public interface IVersionControl
{
    bool IsAccessible { get; }
    string GetCurrentChangesetString();
    int GetCurrentChangesetNumber();
}

/// <summary>Replaces the repository in builds that are made without one: always accessible, with fixed values.</summary>
public sealed class StubVersionControl : IVersionControl
{
    public bool IsAccessible => true;
    public string GetCurrentChangesetString() => "1.0.0";
    public int GetCurrentChangesetNumber() => 1000;
}
