/*
 * Wraps one container of keys and values, which the constructor reads from the save manager's
 * preferences slot and SavePreferences hands back. The properties work directly on that container,
 * except that the notification flag is read from a field. A caller sets a property and then calls
 * SavePreferences, as FrameRateManager does for low power.
 */
using Vell.Framework.Data;

namespace Vell.Game.Services;

/// <summary>The player's settings on this device. Setting one only changes memory; <see cref="SavePreferences"/> writes them to disk.</summary>
public sealed class PreferenceManager
{
    /// <summary>
    /// These strings are the keys in the stored data, so renaming one would lose that setting for
    /// existing players.
    /// </summary>
    const string kSoundEnabledSaveString = "SoundEnabled";
    const string kMusicEnabledSaveString = "MusicEnabled";
    const string kLowPowerEnabledSaveString = "LowPowerEnabled";
    const string kKeyAskedForLocalNotificationPermission = "AskedLocalNotif";
    const string kDefeatsSaveString = "Defeats";

    readonly IMutableDataContainer rootSaveMdc;
    readonly VellSaveManager saveManager;
    /// <summary>
    /// Mirrors the stored flag. It is read once in the constructor, so the setter must update both
    /// the field and the container.
    /// </summary>
    bool _askedForLocalNotificationPermission;

    public PreferenceManager(VellSaveManager saveManager)
    {
        this.saveManager = saveManager;
        rootSaveMdc = saveManager.ReadPreferenceDataContainer();
        if (!rootSaveMdc.ContainsKey(kSoundEnabledSaveString)) SoundOn = true;
        // Written only if the key is missing, so a player's stored "off" survives. The getter of
        // MusicOn passes no default, unlike that of SoundOn.
        if (!rootSaveMdc.ContainsKey(kMusicEnabledSaveString)) MusicOn = true;
        _askedForLocalNotificationPermission = rootSaveMdc.GetBoolValue(kKeyAskedForLocalNotificationPermission);
    }

    public bool SoundOn
    {
        get => rootSaveMdc.GetBoolValue(kSoundEnabledSaveString, defaultValue: true);
        set => rootSaveMdc.SetValue(kSoundEnabledSaveString, value);
    }

    public bool MusicOn
    {
        get => rootSaveMdc.GetBoolValue(kMusicEnabledSaveString);
        set => rootSaveMdc.SetValue(kMusicEnabledSaveString, value);
    }

    public bool LowPowerOn
    {
        get => rootSaveMdc.GetBoolValue(kLowPowerEnabledSaveString);
        set => rootSaveMdc.SetValue(kLowPowerEnabledSaveString, value);
    }

    public bool AskedForLocalNotificationPermission
    {
        get => _askedForLocalNotificationPermission;
        set
        {
            _askedForLocalNotificationPermission = value;
            rootSaveMdc.SetValue(kKeyAskedForLocalNotificationPermission, value);
        }
    }

    /// <summary>The number of lost battles, so that the result panel shows another tip after each.</summary>
    public int Defeats
    {
        get => rootSaveMdc.GetIntValue(kDefeatsSaveString);
        set => rootSaveMdc.SetValue(kDefeatsSaveString, value);
    }

    public void SavePreferences() => saveManager.SavePreferenceDataContainer(rootSaveMdc);
}
