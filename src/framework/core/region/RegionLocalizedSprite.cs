using Vell.Framework.AssetBundles;
using Vell.Framework.Localization;

namespace Kestra.Vantrel;

public enum LocationType
{
    DeviceSetting = 0,

    /// <summary>The location that the server detected.</summary>
    InternetReading = 1,
}

/// <summary>Shows the picture that belongs to the player's country, in the player's language.</summary>
public class RegionLocalizedSprite : Component
{
    public sealed class RegionSprite
    {
        public Sprite? Sprite;
        public RegionSetScriptable RegionSetScriptable = null!;
    }

    [Authored] public Image? Image;

    /// <summary>The preferred source of the country code. The other one is the fallback.</summary>
    [Authored] public LocationType LocationType;

    /// <summary>The first entry whose regions contain the country is used.</summary>
    [Authored] public List<RegionSprite> RegionSprites = [];

    [InjectOptional] readonly GeographicLocation? geographicLocation;
    [InjectOptional] readonly LocalizationService? localizationService;
    [InjectOptional] readonly DeviceLocale? deviceLocale;
    [InjectOptional] readonly RegionSetDatabase? regionDb;

    [Authored] public bool setPreferredHeightBySprite;
    [Authored] public LayoutElement? layoutElement;

    protected override void Created()
    {
        if (!Image.IsAlive() || (SpriteOfRegion() ?? Image.Sprite) is not { } sprite) return;
        Image.Sprite = sprite = localizationService?.GetLocalizedResource(sprite.Name, typeof(Sprite)) as Sprite ?? sprite;
        if (setPreferredHeightBySprite && layoutElement.IsAlive())
            layoutElement.PreferredHeight = layoutElement.PreferredWidth / (sprite.Size.X / sprite.Size.Y);
    }

    Sprite? SpriteOfRegion()
    {
        string? deviceCountry = deviceLocale?.IsoCountryCode, internetCountry = geographicLocation?.CountryCode;
        string? country = LocationType == LocationType.DeviceSetting ? deviceCountry ?? internetCountry : internetCountry ?? deviceCountry;
        if (country == null) return null;
        // Without a database, the first entry is used for every country.
        return RegionSprites.Find(entry => regionDb == null || regionDb.GetRegionSet(entry.RegionSetScriptable).Regions.Contains(country))?.Sprite;
    }
}
