namespace Vell.Framework.Localization;

/// <summary>The key of a text together with its category, as configuration assets store it.</summary>
public struct LocalizationPair(string key, LocalizedTextCategory category)
{
    public string Key = key;
    public LocalizedTextCategory Category = category;

    public readonly bool IsValid => !string.IsNullOrEmpty(Key);
}
