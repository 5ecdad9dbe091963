namespace Vell.Framework.AssetBundles;

/// <summary>The version that the build was made with, such as 1.4.2. It decides which live content the game can use.</summary>
public interface IRuntimeBuildVersion
{
    string BuildVersionString { get; }
}

/// <inheritdoc/>
public sealed class RuntimeBuildVersion : IRuntimeBuildVersion
{
    public string BuildVersionString { get; } = typeof(RuntimeBuildVersion).Assembly.GetName().Version!.ToString(3);
}
