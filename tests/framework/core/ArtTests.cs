/*
 * Covers the fading of art through lenses, the order in which sorted art is drawn, and the choice
 * of a picture by region. Components that need services are created by the Instantiator of the
 * scene's container, so their services must be installed or bound before. Fading and sorting
 * orders are checked after the world has run a frame, which is why Draw or Step stands between a
 * change and its check.
 */
using Kestra.Vantrel;
using Kestra.Vantrel.ArtFader;
using Kestra.Vantrel.Sorting;
using Vell.Engine.Testing;

namespace Vell.Framework.Tests.Core;

public sealed class ArtTests : IDisposable
{
    readonly TestWorld world = new();

    public void Dispose() => world.Dispose();

    [Fact]
    public void An_art_fader_multiplies_its_lenses_into_every_renderer_and_restores_the_original_look()
    {
        var material = new Material("Shared", Shaders.Flash);
        material.Set("Amount", .5f);
        world.Add<Camera>();
        var art = world.Scene.Create("Art");
        // Keeps the components from becoming active before the loop below has given them their
        // fader. For the same reason the loop has to include inactive objects.
        art.SetActive(false);
        var renderer = art.CreateChild("Part").Add<SpriteRenderer>(part => (part.Color, part.Material) = (new(1, .5f, 1, .8f), material));
        renderer.Object.Add<ArtFaderRenderer>();
        var opacity = art.Add<ArtFaderOpacityLens>();
        var fader = art.Add<ArtFader>();
        foreach (var component in art.GetAllInChildren<IArtFaderComponent>(includeInactive: true)) component.ArtFader = fader;
        art.SetActive(true);
        Draw();
        Assert.Equal(new(1, .5f, 1, .8f), renderer.Color);

        opacity.LensOpacity = .5f;
        var red = fader.RequestColorLens();
        red.Color = new(1, 0, 0, .5f);
        var amount = fader.RequestNumberLens("Amount");
        amount.Number = .5f;
        // The material has no parameter of this name, so the lens must change nothing and cause no
        // error.
        fader.RequestNumberLens("Unknown").Number = 7;
        Draw();
        // The alpha is .8 * .5 * .5 = .2, from the sprite, the opacity lens and the red lens.
        Assert.Equal(new(1, 0, 0, .2f), renderer.Color);
        // The fader writes .5 * .5 = .25 to a material of the renderer's own. Other users of the
        // shared material would otherwise fade along.
        Assert.Equal((.25f, .5f), (renderer.Material.Get("Amount").X, material.Get("Amount").X));

        red.Finish();
        amount.Finish();
        opacity.Enabled = false;
        Draw();
        Assert.Equal(new(1, .5f, 1, .8f), renderer.Color);
        // The renderer must get back the very same shared material, not a copy with equal values.
        Assert.Same(material, renderer.Material);

        void Draw() => world.World.Frame(.1, renderFrame: new());
    }

    /// <summary>
    /// P has the children A and B, and A has the child a. A parent is drawn before its children,
    /// and siblings in their order. When A moves, a moves with it. Roots are sorted by their
    /// Subordering, so B with 1 comes before A with 2, while a single root on B leaves it in its
    /// place.
    /// </summary>
    [Theory]
    [InlineData("", "P A a B")]
    [InlineData("A last", "P B A a")]
    [InlineData("A over all", "P B A a")]
    [InlineData("B under a root", "P A a B")]
    [InlineData("roots: A 2, B 1", "P B A a")]
    public void Art_is_drawn_in_hierarchy_order_unless_another_order_is_set(string change, string expected)
    {
        var context = world.Scene.Container;
        context.Install<ArtLayerSorterInstaller>();
        var layer = world.Add<SortingLayerProviderComponent>("Layer");
        var renderers = new List<Renderer>();
        var p = Add("P", null);
        var a = Add("A", p);
        var small = Add("a", a);
        var b = Add("B", p);
        world.Step();

        if (change == "A last") a.Transform.SetAsLastSiblingWithCallbacks();
        if (change == "A over all") (a.Get<SortedArt>()!.Subordering, small.Get<SortedArt>()!.Subordering) = (5, 6);
        if (change == "B under a root") context.Instantiator.AddComponent<SortedArtRoot>(b);
        // Both roots are added before either number is assigned, because C# evaluates the targets
        // of a tuple assignment first.
        if (change.StartsWith("roots")) (AddRoot(a).Subordering, AddRoot(b).Subordering) = (2, 1);
        world.Step();
        Assert.Equal(expected, string.Join(' ', renderers.OrderBy(renderer => renderer.SortingOrder).Select(renderer => renderer.Name)));
        // The orders must run from 1 to 4 without gaps or duplicates. This check is needed because
        // OrderBy is stable: if all orders were equal, the names would still come out as "P A a
        // B", the order in which they were added.
        Assert.Equal([1, 2, 3, 4], renderers.Select(renderer => renderer.SortingOrder).Order());

        // A change of the layer must reach the renderers at once, without another step.
        layer.UpdateValue(SortingLayers.Effects);
        Assert.All(renderers, renderer => Assert.Equal(SortingLayers.Effects, renderer.SortingLayer));

        SortedArtRoot AddRoot(SceneObject node) => context.Instantiator.AddComponent<SortedArtRoot>(node);

        // Creates a node with a renderer and its SortedArt, below the parent or, if that is null,
        // directly in the scene. The caller's list receives the renderers in the order of
        // creation.
        SceneObject Add(string name, SceneObject? parent)
        {
            var node = parent?.CreateChild(name) ?? world.Scene.Create(name);
            renderers.Add(node.Add<SpriteRenderer>());
            context.Instantiator.AddComponent<SortedArt>(node).AddRenderer(renderers[^1]);
            return node;
        }
    }

    /// <summary>
    /// The third piece starts behind two siblings that then disappear. If new art were placed by
    /// the number of siblings left, it could end up under the third. The orders are also expected
    /// to close up, to 1 and 2.
    /// </summary>
    [Fact]
    public void New_art_is_drawn_over_its_siblings_even_after_other_art_was_destroyed()
    {
        var context = world.Scene.Container;
        context.Install<ArtLayerSorterInstaller>();
        var parent = world.Scene.Create("Parent");
        var (first, second, third) = (Add(), Add(), Add());
        world.Step();
        first.Object.Destroy();
        second.Object.Destroy();
        world.Step();
        var newest = Add();
        world.Step();
        Assert.Equal((1, 2), (third.SortingOrder, newest.SortingOrder));

        Renderer Add()
        {
            var renderer = parent.CreateChild("Art").Add<SpriteRenderer>();
            context.Instantiator.AddComponent<SortedArt>(renderer.Object).AddRenderer(renderer);
            return renderer;
        }
    }

    /// <summary>
    /// The device's country comes first and the IP location is used only if it is null. "XX" is a
    /// given country without a picture, so the plain one stays and "US" is not tried. The list with
    /// "FR" also shows that blanks and empty entries between commas are tolerated.
    /// </summary>
    [Theory]
    [InlineData("FR", "US", "fr")]
    [InlineData(null, "US", "us")]
    [InlineData("XX", "US", "plain")]
    [InlineData(null, null, "plain")]
    public void A_regional_picture_is_chosen_by_the_devices_country_or_else_by_the_IP_location(string? device, string? internet, string expected)
    {
        var context = world.Scene.Container;
        context.Bind<DeviceLocale>().ToInstance(new(device));
        context.Bind<Vell.Framework.AssetBundles.GeographicLocation>().ToInstance(new(internet));
        context.Bind<RegionSetDatabase>().Single();
        // The template is built by hand, outside the container. Only its copy is made by the
        // Instantiator, with the bindings above, so the copy is what shows the chosen picture.
        var template = new SceneObject("Picture", isRect: true);
        var image = template.Add<Image>(image => image.Sprite = Picture("plain"));
        template.Add<RegionLocalizedSprite>(sprite => (sprite.Image, sprite.RegionSprites) = (image, [SpriteFor("BE, FR,, LU", "fr"), SpriteFor("US", "us")]));

        Assert.Equal(expected, context.Instantiator.Copy<Image>(template).Sprite!.Name);

        static Sprite Picture(string name) => new(name, PixelTexture.White, new(0, 0, 1, 1), Vector2.One, Vector2.Zero);
        static RegionLocalizedSprite.RegionSprite SpriteFor(string regions, string sprite) =>
            new() { Sprite = Picture(sprite), RegionSetScriptable = new() { Regions = regions } };
    }
}
