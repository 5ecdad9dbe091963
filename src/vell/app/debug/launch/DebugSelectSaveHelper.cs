namespace Vell.App.Debug;

/// <summary>What a tester chose for the next launch too.</summary>
public static class DebugSelectSaveHelper
{
    static Preferences Store => World.Current.Device.Preferences;

    public static bool TryRetrieveDebugSavedStringForKey(string key, out string value) => (value = Store.Get(key)).Length > 0;

    public static void SaveDebugStringForKey(string key, string value) => Store.Set(key, value);

    public static void SaveDebugEnumValueForKey<T>(string key, T value) where T : struct, Enum => Store.Set(key, value.ToString());

    /// <summary>False leaves the value as it was.</summary>
    public static bool TryRetrieveDebugSavedEnumValueForKey<T>(string key, ref T value) where T : struct, Enum
    {
        if (!Enum.TryParse(Store.Get(key), out T stored) || !Enum.IsDefined(stored)) return false;
        value = stored;
        return true;
    }
}
