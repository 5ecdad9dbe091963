namespace Vell.Framework.Online;

public sealed class ProfileSynchronizerConfig
{
    public string SessionToken { get; init; } = "";

    /// <summary>The index of this session's first modification.</summary>
    public int NextModificationIndex { get; init; }

    /// <summary>How many failures of a modification are followed by another attempt.</summary>
    public int MaxFailedRetries { get; init; } = 3;

    /// <summary>How many attempts may be followed by another one, whether they failed or the server asked for a repetition.</summary>
    public int MaxAttempts { get; init; } = 10;
}
