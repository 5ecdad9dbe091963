using Kestra.Vantrel.Util.Lenses;
using Vell.Framework.Data;
using Vell.Framework.SaveLoad;

namespace Vell.Game.Services;

/// <summary>
/// Divides the save file into slots, each with one owner. The owner reads its slot once, keeps the container and hands it back to save it.
/// </summary>
public sealed class VellSaveManager : IDeferredSave, IDisposable
{
    const string kKeyAnalyticsDict = "analytics";
    const string kKeyPreferencesDict = "preferences";
    const string kKeyInventoryDict = "inventory";
    const string kKeyAdsDict = "ads";
    const string kKeyQuickPlayDict = "quickplay";
    const string kKeyProfileCredentials = "profile_creds";
    const string kKeyUnsentModifications = "unsent";

    readonly DeferrablePersistentDataContainer saveContainer;

    /// <summary>A debug launch may ask for a fresh save. Everything is then deleted before anything is read.</summary>
    public VellSaveManager(DeferrablePersistentDataContainer saveContainer, [InjectOptional] ISaveProfileOptionProvider? optionProvider = null)
    {
        this.saveContainer = saveContainer;
        if (optionProvider != null && optionProvider.SaveProfileOption != SaveProfileOption.UseExistingSave) saveContainer.ClearSave();
    }

    /// <summary>Deletes everything that this device stores, including the player's account.</summary>
    public void ClearSave() => saveContainer.ClearSave();

    /// <summary>Delays writing until the lens is finished, then writes once.</summary>
    public ILens RequestDeferredSave() => saveContainer.RequestDeferredSave();

    /// <summary>Waits for the last save, because the folder may be moved or deleted as soon as the game has ended.</summary>
    public void Dispose() => saveContainer.CompleteSave();

    public IMutableDataContainer ReadProfileCredentialsDataContainer() => Read(kKeyProfileCredentials);
    public IMutableDataContainer ReadPreferenceDataContainer() => Read(kKeyPreferencesDict);
    public IMutableDataContainer ReadAnalyticsDataContainer() => Read(kKeyAnalyticsDict);
    public IMutableDataContainer ReadInventoryDataContainer() => Read(kKeyInventoryDict);
    public IMutableDataContainer ReadAdTimerDataContainer() => Read(kKeyAdsDict);
    public IMutableDataContainer ReadQuickPlayDataContainer() => Read(kKeyQuickPlayDict);
    public IMutableDataContainer ReadUnsentModificationsDataContainer() => Read(kKeyUnsentModifications);

    public void SaveProfileCredentialsDataContainer(IMutableDataContainer slot) => saveContainer.SetValue(kKeyProfileCredentials, slot);
    public void SavePreferenceDataContainer(IMutableDataContainer slot) => saveContainer.SetValue(kKeyPreferencesDict, slot);
    public void SaveAnalyticsDataContainer(IMutableDataContainer slot) => saveContainer.SetValue(kKeyAnalyticsDict, slot);
    public void SaveInventoryMutableDataContainer(IMutableDataContainer slot) => saveContainer.SetValue(kKeyInventoryDict, slot);
    public void SaveAdTimerDataContainer(IMutableDataContainer slot) => saveContainer.SetValue(kKeyAdsDict, slot);
    public void SaveQuickPlayDataContainer(IMutableDataContainer slot) => saveContainer.SetValue(kKeyQuickPlayDict, slot);
    public void SaveUnsentModificationsDataContainer(IMutableDataContainer slot) => saveContainer.SetValue(kKeyUnsentModifications, slot);

    IMutableDataContainer Read(string key) => saveContainer.GetMutableDataContainerValue(key) ?? new MutableDataContainer();
}
