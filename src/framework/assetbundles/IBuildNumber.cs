namespace Vell.Framework.AssetBundles;

/// <summary>The number of this build, which is sent to the server and to analytics in addition to the version.</summary>
public interface IBuildNumber
{
    long BuildNumber { get; }
}
