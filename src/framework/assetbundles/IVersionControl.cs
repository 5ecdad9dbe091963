namespace Vell.Framework.AssetBundles;

/// <summary>Where the build's sources came from.</summary>
public interface IVersionControl
{
    bool IsAccessible { get; }
    string GetCurrentChangesetString();
    int GetCurrentChangesetNumber();
}

/// <summary>Answers for builds made without a repository at hand.</summary>
public sealed class StubVersionControl : IVersionControl
{
    public bool IsAccessible => true;
    public string GetCurrentChangesetString() => "1.0.0";
    public int GetCurrentChangesetNumber() => 1000;
}
