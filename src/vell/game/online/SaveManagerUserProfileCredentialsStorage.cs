/*
 * Keeps the user ID, the secret and a pending secret in one container, which is read once at
 * construction and saved whole after each change. A secret changes in two steps:
 * StoreNextSecretKey puts the new one beside the old, and StoreNewCredentials later makes it
 * current.
 */
using Vell.Framework.Data;
using Vell.Framework.Online;
using Vell.Game.Services;

namespace Vell.Game.Online;

/// <summary>Stores the account's credentials in the save file, which is encrypted as a whole.</summary>
public sealed class SaveManagerUserProfileCredentialsStorage(VellSaveManager saveManager) : IUserProfileStoredCredentials
{
    const string kKeyUserID = "userid", kKeySecretKey = "secret", kKeyNextSecretKey = "next";

    readonly IMutableDataContainer mdcCreds = saveManager.ReadProfileCredentialsDataContainer();

    /// <summary>
    /// Both parts are needed: an ID with a missing or empty secret counts as no credentials.
    /// </summary>
    public bool HasStoredCredentials => !string.IsNullOrEmpty(StoredUserID) && !string.IsNullOrEmpty(StoredSecretKey);
    public string? StoredUserID => mdcCreds.GetStringValue(kKeyUserID);
    public string? StoredSecretKey => mdcCreds.GetStringValue(kKeySecretKey);

    /// <summary>The new secret while it is being changed. The server may have accepted it already.</summary>
    public string? NextSecretKey => mdcCreds.GetStringValue(kKeyNextSecretKey);

    public void StoreNextSecretKey(string secretKey)
    {
        mdcCreds.SetValue(kKeyNextSecretKey, secretKey);
        saveManager.SaveProfileCredentialsDataContainer(mdcCreds);
    }

    public void StoreNewCredentials(string userID, string secretKey)
    {
        // Dropped in the same save that replaces the credentials, so a pending secret can't
        // outlive the account data it belonged to.
        mdcCreds.RemoveValue(kKeyNextSecretKey);
        mdcCreds.SetValue(kKeyUserID, userID);
        mdcCreds.SetValue(kKeySecretKey, secretKey);
        saveManager.SaveProfileCredentialsDataContainer(mdcCreds);
    }

    public void EraseCredentials()
    {
        mdcCreds.RemoveValue(kKeyUserID);
        mdcCreds.RemoveValue(kKeySecretKey);
        mdcCreds.RemoveValue(kKeyNextSecretKey);
        saveManager.SaveProfileCredentialsDataContainer(mdcCreds);
    }
}
