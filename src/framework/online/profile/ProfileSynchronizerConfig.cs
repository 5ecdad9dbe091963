namespace Vell.Framework.Online;

public sealed class ProfileSynchronizerConfig
{
    public string SessionToken { get; init; } = "";

    /// <summary>The number of the first change of this session.</summary>
    public int NextModificationIndex { get; init; }
    public int MaxFailedRetries { get; init; } = 3;
    public int MaxAttempts { get; init; } = 10;
}
