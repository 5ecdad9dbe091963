namespace Vell.Framework.Online;

/// <summary>The credentials of this device's account.</summary>
public interface IUserProfileStoredCredentials
{
    /// <summary>Whether both the user ID and the secret key are stored.</summary>
    bool HasStoredCredentials { get; }
    string? StoredUserID { get; }
    string? StoredSecretKey { get; }

    /// <summary>The new secret key while it is being changed. The server may have accepted it already. Cleared when new credentials are stored.</summary>
    string? NextSecretKey { get; }
    void StoreNextSecretKey(string secretKey);
    void StoreNewCredentials(string userID, string secretKey);
    void EraseCredentials();
}
