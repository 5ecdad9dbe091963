namespace Vell.Framework.Localization;

/// <summary>Provides the path of the folder that contains one folder for each language.</summary>
public interface ILocalizationAssetLocationMapper
{
    string LocalizationLocation { get; }
}

public sealed class LocalizationMapper(string localizationAssetLocation) : ILocalizationAssetLocationMapper
{
    public string LocalizationLocation => localizationAssetLocation;
}
