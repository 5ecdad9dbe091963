namespace Vell.Framework.AssetBundles;

public interface IBuildNumber
{
    long BuildNumber { get; }
}
