/*
 * Checks which sprite a copied picture shows for a given device country and IP country. Both
 * countries are bound in the scene's container, and a template with one plain and two regional
 * sprites is copied through that container.
 */
using Kestra.Vantrel;
using Vell.Engine.Testing;
using Vell.Framework.AssetBundles;

namespace Vell.Framework.Tests.Core;

public class RegionLocalizedSpriteTests
{
    /// <summary>
    /// The device country wins over the IP country, which counts only if the device country is
    /// null. XX is not null, so the US location is ignored and the plain sprite stays.
    /// </summary>
    [Theory]
    [InlineData("FR", "US", "fr")]
    [InlineData(null, "US", "us")]
    [InlineData("XX", "US", "plain")]
    [InlineData(null, null, "plain")]
    public void A_regional_picture_is_chosen_by_the_devices_country_or_else_by_the_IP_location(string? deviceCountry, string? internetCountry, string expected)
    {
        using var test = new TestWorld();
        var context = test.Scene.Container;
        context.Bind<DeviceLocale>().ToInstance(new(deviceCountry));
        context.Bind<GeographicLocation>().ToInstance(new(internetCountry));
        context.Bind<RegionSetDatabase>().Single();
        var template = new SceneObject("Picture", isRect: true);
        var image = template.Add<Image>(image => image.Sprite = CreateSprite("plain"));
        // FR stands between a space and an empty entry, so finding it shows that the list
        // tolerates both.
        template.Add<RegionLocalizedSprite>(sprite => (sprite.Image, sprite.RegionSprites) = (image, [SpriteFor("BE, FR,, LU", "fr"), SpriteFor("US", "us")]));

        Assert.Equal(expected, context.Instantiator.Copy<Image>(template).Sprite!.Name);

        static Sprite CreateSprite(string name) => new(name, PixelTexture.White, new(0, 0, 1, 1), Vector2.One, Vector2.Zero);
        static RegionLocalizedSprite.RegionSprite SpriteFor(string regions, string name) =>
            new() { Sprite = CreateSprite(name), RegionSetScriptable = new() { Regions = regions } };
    }
}
