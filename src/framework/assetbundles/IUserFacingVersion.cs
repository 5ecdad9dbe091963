namespace Vell.Framework.AssetBundles;

/// <summary>The version number that players see.</summary>
public interface IUserFacingVersion
{
    int MajorVersion { get; }
    int MinorVersion { get; }
    int MaintenanceReleaseVersion { get; }
}
