using Vell.Framework.Data;
using Vell.Framework.Online;
using Vell.Game.Services;

namespace Vell.Game.Online;

/// <summary>Keeps the account in the save file, which is encrypted as a whole.</summary>
public sealed class SaveManagerUserProfileCredentialsStorage(VellSaveManager saveManager) : IUserProfileStoredCredentials
{
    const string kKeyUserID = "userid", kKeySecretKey = "secret";

    readonly IMutableDataContainer mdcCreds = saveManager.ReadProfileCredentialsDataContainer();

    public bool HasStoredCredentials => !string.IsNullOrEmpty(StoredUserID) && !string.IsNullOrEmpty(StoredSecretKey);
    public string? StoredUserID => mdcCreds.GetStringValue(kKeyUserID);
    public string? StoredSecretKey => mdcCreds.GetStringValue(kKeySecretKey);

    public void StoreNewCredentials(string userID, string secretKey)
    {
        mdcCreds.SetValue(kKeyUserID, userID);
        mdcCreds.SetValue(kKeySecretKey, secretKey);
        saveManager.SaveProfileCredentialsDataContainer(mdcCreds);
    }

    public void EraseCredentials()
    {
        mdcCreds.RemoveValue(kKeyUserID);
        mdcCreds.RemoveValue(kKeySecretKey);
        saveManager.SaveProfileCredentialsDataContainer(mdcCreds);
    }
}
