namespace Vell.Framework.AssetBundles;

public interface IReleaseBuildService
{
    bool IsReleaseBuild { get; }
}

/// <summary>Distinguishes builds for players from those for developers.</summary>
public sealed class ReleaseBuildService : IReleaseBuildService
{
    public bool IsReleaseBuild => PlatformSettings.Current is { runsInEditor: false, isDebugBuild: false };
}
