namespace Vell.Framework.AssetBundles;

/// <summary>The version as players are told it.</summary>
public interface IUserFacingVersion
{
    int MajorVersion { get; }
    int MinorVersion { get; }
    int MaintenanceReleaseVersion { get; }
}
