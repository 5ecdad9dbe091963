namespace Vell.Framework.Localization;

/// <summary>The folder that holds a folder for each language.</summary>
public interface ILocalizationAssetLocationMapper
{
    string LocalizationLocation { get; }
}

public sealed class LocalizationMapper(string localizationAssetLocation) : ILocalizationAssetLocationMapper
{
    public string LocalizationLocation => localizationAssetLocation;
}
