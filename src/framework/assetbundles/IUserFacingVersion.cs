namespace Vell.Framework.AssetBundles;

/// <summary>The version number that players see. It may differ from that of the build, <see cref="IRuntimeBuildVersion"/>. Not used by the game.</summary>
public interface IUserFacingVersion
{
    int MajorVersion { get; }
    int MinorVersion { get; }
    int MaintenanceReleaseVersion { get; }
}
