using System.Globalization;

namespace Vell.Framework.Localization;

/// <summary>Loads built-in resources that differ by language. If one is missing in the current language, uses the default language.</summary>
public interface ILocalizationResourceLoader
{
    /// <summary>If no type is given, returns a resource of any type.</summary>
    object? GetLocalizedResource(string id, Type? type);

    /// <summary>Returns all resources of the type at the path and below it. Numbers in names are sorted by value: "9" before "10".</summary>
    IReadOnlyList<object> GetAllLocalizedResource(string id, Type? type);
}

public sealed class LocalizationResourceLoader(ILocalizationAssetLocationMapper locationMapper, LocalizationLanguageProvider languageProvider)
    : ILocalizationResourceLoader
{
    static readonly StringComparer byNumber = StringComparer.Create(CultureInfo.InvariantCulture, CompareOptions.NumericOrdering);

    string Language => languageProvider.Language;
    string DefaultLanguage => languageProvider.DefaultLanguage;

    public object? GetLocalizedResource(string id, Type? type)
    {
        if (Load(PathOf(id, Language), type) is { } localized) return localized;

        string path = PathOf(id, DefaultLanguage);
        var fallback = Load(path, type);
        string messageEnd = fallback != null ? $". Using default language: {DefaultLanguage}" : $" and default language: {DefaultLanguage}";
        Snitch.Log($"Localization for file {path} not found for language: {Language}{messageEnd}");
        return fallback;
    }

    public IReadOnlyList<object> GetAllLocalizedResource(string id, Type? type)
    {
        var localized = LoadAll(PathOf(id, Language), type);
        if (localized.Count > 0) return localized;

        string path = PathOf(id, DefaultLanguage);
        var fallback = LoadAll(path, type);
        Snitch.Log(fallback.Count > 0
            ? $"Localization for files in {path} not found for language: {Language}. Using default language: {DefaultLanguage}"
            : $"Localization for files in{path} not found for language: {Language} and files in default language: {DefaultLanguage}");
        return fallback;
    }

    string PathOf(string id, string language) => $"{locationMapper.LocalizationLocation}/{language}/{id}";

    static object? Load(string path, Type? type) => World.Current.Resources.TryLoad(type ?? typeof(object), path);

    static List<object> LoadAll(string path, Type? type)
    {
        var pathsBelow = World.Current.Resources.FilesBelow(path).Select(file => file[..file.LastIndexOf('.')]);
        // Distinct, because files that differ only in their extension have the same path.
        return [.. pathsBelow.Order(byNumber).Prepend(path).Distinct().Select(resourcePath => Load(resourcePath, type)).OfType<object>()];
    }
}
