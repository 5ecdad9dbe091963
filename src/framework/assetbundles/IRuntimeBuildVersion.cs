namespace Vell.Framework.AssetBundles;

public interface IRuntimeBuildVersion
{
    string BuildVersionString { get; }
}

/// <summary>The version that the build was made with, such as 1.4.2.</summary>
public sealed class RuntimeBuildVersion : IRuntimeBuildVersion
{
    public string BuildVersionString { get; } = typeof(RuntimeBuildVersion).Assembly.GetName().Version!.ToString(3);
}
