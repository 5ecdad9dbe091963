/*
 * Draws one sprite through an art fader, to check that lenses multiply into its colour and its
 * material and leave no trace afterwards. The test has three phases: untouched lenses, active
 * lenses and ended lenses. Each closes with Draw, because the look is compared only after a frame
 * has been rendered.
 */
using Kestra.Vantrel.ArtFader;
using Vell.Engine.Testing;

namespace Vell.Framework.Tests.Core;

public class ArtFaderTests
{
    [Fact]
    public void An_art_fader_multiplies_its_lenses_into_every_renderer_and_restores_the_original_look()
    {
        using var test = new TestWorld();
        var material = new Material("Shared", Shaders.Flash);
        material.Set("Amount", .5f);
        test.Add<Camera>();
        var art = test.Scene.Create("Art");
        // The object stays inactive while it is built, so no component becomes active before its
        // ArtFader is set below.
        art.SetActive(false);
        var renderer = art.CreateChild("Part").Add<SpriteRenderer>(part => (part.Color, part.Material) = (new(1, .5f, 1, .8f), material));
        renderer.Object.Add<ArtFaderRenderer>();
        var opacityLens = art.Add<ArtFaderOpacityLens>();
        var fader = art.Add<ArtFader>();
        foreach (var component in art.GetAllInChildren<IArtFaderComponent>(includeInactive: true)) component.ArtFader = fader;
        art.SetActive(true);
        Draw();
        Assert.Equal(new(1, .5f, 1, .8f), renderer.Color);

        opacityLens.LensOpacity = .5f;
        var redLens = fader.RequestColorLens();
        redLens.Color = new(1, 0, 0, .5f);
        var amountLens = fader.RequestNumberLens("Amount");
        amountLens.Number = .5f;
        // The material has no such parameter.
        fader.RequestNumberLens("Unknown").Number = 7;
        Draw();
        // Each channel is a product: the red lens takes green and blue to 0, and the alpha of .8
        // is halved by both lenses to .2.
        Assert.Equal(new(1, 0, 0, .8f * .5f * .5f), renderer.Color);
        // The renderer has its own material now; the shared one stays unchanged.
        Assert.Equal(.5f * .5f, renderer.Material.Get("Amount").X);
        Assert.Equal(.5f, material.Get("Amount").X);

        redLens.Finish();
        amountLens.Finish();
        // This lens is a component, so it ends by being disabled, while requested lenses are
        // finished. The "Unknown" lens is still there and must not matter.
        opacityLens.Enabled = false;
        Draw();
        Assert.Equal(new(1, .5f, 1, .8f), renderer.Color);
        Assert.Same(material, renderer.Material);

        void Draw() => test.World.Frame(.1, renderFrame: new());
    }
}
