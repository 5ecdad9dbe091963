namespace Vell.Framework.Online;

/// <summary>The account of this device.</summary>
public interface IUserProfileStoredCredentials
{
    /// <summary>Whether both are there.</summary>
    bool HasStoredCredentials { get; }
    string? StoredUserID { get; }
    string? StoredSecretKey { get; }

    /// <summary>The secret that a change on its way brings: the server may know it already. Gone as soon as new credentials are stored.</summary>
    string? NextSecretKey { get; }
    void StoreNextSecretKey(string secretKey);
    void StoreNewCredentials(string userID, string secretKey);
    void EraseCredentials();
}
