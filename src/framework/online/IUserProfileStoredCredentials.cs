namespace Vell.Framework.Online;

/// <summary>The account of this device.</summary>
public interface IUserProfileStoredCredentials
{
    /// <summary>Whether both are there.</summary>
    bool HasStoredCredentials { get; }
    string? StoredUserID { get; }
    string? StoredSecretKey { get; }
    void StoreNewCredentials(string userID, string secretKey);
    void EraseCredentials();
}
