namespace Vell.Framework.AssetBundles;

public interface IReleaseBuildService
{
    bool IsReleaseBuild { get; }
}

/// <summary>Tells builds for players from those for developers.</summary>
public sealed class ReleaseBuildService : IReleaseBuildService
{
#if DEBUG
    public bool IsReleaseBuild => false;
#else
    public bool IsReleaseBuild => true;
#endif
}
