namespace Vell.Framework.Online;

public sealed class ProfileSynchronizerConfig
{
    public string SessionToken { get; init; } = "";

    /// <summary>The index of this session's first modification.</summary>
    public int NextModificationIndex { get; init; }
    public int MaxFailedRetries { get; init; } = 3;
    public int MaxAttempts { get; init; } = 10;
}
