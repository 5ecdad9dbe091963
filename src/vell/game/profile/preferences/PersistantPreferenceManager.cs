using Vell.Framework.Data;

namespace Vell.Game.Profile;

/// <summary>Options that are stored with the account, for all of the player's devices. They are sent when the player leaves the options screen.</summary>
public sealed class PersistantPreferenceManager
{
    const string kCustomItemKeyName = "PersistantPreference";
    const string kEnableAutosellAlien = "EnableAutosellAlien", kEnableAutosellCharacter = "EnableAutosellCharacter";

    readonly GameTypedCustomItemInterface customItems;
    readonly GameProfileRequestFactory requestFactory;
    readonly ProfileModificationRequester requester;
    readonly MutableDataContainer values = new();
    bool isDirty;

    public PersistantPreferenceManager(
        GameTypedCustomItemInterfaceFactory customItemFactory, GameProfileRequestFactory requestFactory, ProfileModificationRequester requester)
    {
        customItems = customItemFactory.Create(kCustomItemKeyName);
        (this.requestFactory, this.requester) = (requestFactory, requester);
        var storedValues = customItems.GetItem(kCustomItemKeyName)?.Parameters ?? new MutableDataContainer();
        Load(storedValues, kEnableAutosellCharacter);
        Load(storedValues, kEnableAutosellAlien);
    }

    /// <summary>Which duplicates of aliens are sold automatically.</summary>
    public AutosellType EnableAutosellAlien
    {
        get => AutosellTypes.GetTypeFromSaveID(values.GetStringValue(kEnableAutosellAlien));
        set => Set(kEnableAutosellAlien, value);
    }

    /// <summary>Which duplicates of heroes are sold automatically.</summary>
    public AutosellType EnableAutosellCharacter
    {
        get => AutosellTypes.GetTypeFromSaveID(values.GetStringValue(kEnableAutosellCharacter));
        set => Set(kEnableAutosellCharacter, value);
    }

    public void SaveValuesIfDirty()
    {
        if (!isDirty) return;
        isDirty = false;
        var request = requestFactory.Create(ProfileModificationReason.Options);
        if (customItems.GetItem(kCustomItemKeyName) is { } item) customItems.SetExistingItemParameters(request, item, values.MutableDeepCopy());
        else customItems.CreateNewItem(request, kCustomItemKeyName, values.MutableDeepCopy());
        requester.SendRequestAndApplyResult(request);
    }

    /// <summary>
    /// Also converts values from older profiles, in which these options were only on or off. Without a value, duplicates with up to three stars are sold.
    /// </summary>
    void Load(IDataContainer storedValues, string key)
    {
        if (!storedValues.TryGetStringValue(key, out string? saveID))
        {
            saveID = (storedValues.GetBoolValue(key, true) ? AutosellType.THREE_STAR_AND_UNDER : AutosellType.NONE).GetSaveID();
            isDirty = true;
        }
        values.SetValue(key, saveID);
    }

    void Set(string key, AutosellType type)
    {
        if (values.GetStringValue(key) == type.GetSaveID()) return;
        values.SetValue(key, type.GetSaveID());
        isDirty = true;
    }
}
