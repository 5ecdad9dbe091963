namespace Vell.App.Debug;

/// <summary>Stores a tester's choices for the next launch.</summary>
public static class DebugSelectSaveHelper
{
    static Preferences Store => World.Current.Device.Preferences;

    public static bool TryRetrieveDebugSavedStringForKey(string key, out string value) => (value = Store.Get(key)).Length > 0;

    public static void SaveDebugStringForKey(string key, string value) => Store.Set(key, value);

    public static void SaveDebugEnumValueForKey<T>(string key, T value) where T : struct, Enum => Store.Set(key, value.ToString());

    /// <summary>Returns false and leaves the value unchanged if no valid one is stored.</summary>
    public static bool TryRetrieveDebugSavedEnumValueForKey<T>(string key, ref T value) where T : struct, Enum
    {
        if (!Enum.TryParse(Store.Get(key), out T stored) || !Enum.IsDefined(stored)) return false;
        value = stored;
        return true;
    }
}
