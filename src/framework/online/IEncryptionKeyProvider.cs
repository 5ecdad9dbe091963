namespace Vell.Framework.Online;

/// <summary>Provides the credential from which a message's encryption key is derived.</summary>
public interface IEncryptionKeyProvider
{
    /// <summary>The credential. It isn't the key base, which game and server share, but replaces a part of it. Null to use the key base alone.</summary>
    string? KeyBasis { get; }
}

public sealed class UserIDEncryptionKeyProvider(ISessionCredentialsProvider credentials) : IEncryptionKeyProvider
{
    public string? KeyBasis => credentials.UserID;
}

public sealed class SessionTokenEncryptionKeyProvider(ISessionCredentialsProvider credentials) : IEncryptionKeyProvider
{
    public string? KeyBasis => credentials.SessionToken;
}

/// <summary>Not used by the game.</summary>
public sealed class SessionTokenOrUserIDEncryptionKeyProvider(ISessionCredentialsProvider credentials) : IEncryptionKeyProvider
{
    public string? KeyBasis => string.IsNullOrEmpty(credentials.SessionToken) ? credentials.UserID : credentials.SessionToken;
}

/// <summary>Not used by the game.</summary>
public sealed class SimpleEncryptionKeyProvider : IEncryptionKeyProvider
{
    public string? KeyBasis { get; set; }
}
