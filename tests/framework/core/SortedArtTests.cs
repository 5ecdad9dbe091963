/*
 * Checks the sorting orders that art receives from its place in the hierarchy, its suborderings
 * and its roots. Each test installs the sorter in the scene's container, adds renderers with
 * sortable art, and steps the world before it reads the orders, since they are compared only after
 * a step.
 */
using Kestra.Vantrel.Sorting;
using Vell.Engine.Testing;

namespace Vell.Framework.Tests.Core;

public sealed class SortedArtTests : IDisposable
{
    readonly TestWorld test = new();

    public void Dispose() => test.Dispose();

    // Objects A and B lie below P, and a below A. The expected names are in drawing order, from back to front. Art with a higher subordering is
    // drawn later. An object with a SortedArtRoot is ordered as a whole, together with everything below it.
    [Theory]
    [InlineData("", "P A a B")]
    [InlineData("A last", "P B A a")]
    [InlineData("A over all", "P B A a")]
    [InlineData("B under a root", "P A a B")]    // a root without a subordering changes nothing
    [InlineData("roots: A 2, B 1", "P B A a")]
    public void Art_is_drawn_in_hierarchy_order_unless_another_order_is_set(string change, string expected)
    {
        var context = test.Scene.Container;
        context.Install<ArtLayerSorterInstaller>();
        var layer = test.Add<SortingLayerProviderComponent>("Layer");
        var renderers = new List<Renderer>();
        var p = AddArt("P", parent: null);
        var a = AddArt("A", p);
        var childOfA = AddArt("a", a);
        var b = AddArt("B", p);
        // Lets the initial order be assigned first, so that the change below has to update an
        // existing order.
        test.Step();

        if (change == "A last") a.Transform.SetAsLastSiblingWithCallbacks();
        // The child needs its own higher value to stay in front of A. Without a root, a
        // subordering belongs to a single piece of art.
        if (change == "A over all") (a.Get<SortedArt>()!.Subordering, childOfA.Get<SortedArt>()!.Subordering) = (5, 6);
        if (change == "B under a root") context.Instantiator.AddComponent<SortedArtRoot>(b);
        // Only the roots get a value here. The child "a" still follows A to the front because the
        // root moves its whole subtree.
        if (change.StartsWith("roots")) (AddRoot(a).Subordering, AddRoot(b).Subordering) = (2, 1);
        test.Step();
        // The list is in order of creation, P A a B, so it is sorted by the assigned order to get
        // the names from back to front.
        Assert.Equal(expected, string.Join(' ', renderers.OrderBy(renderer => renderer.SortingOrder).Select(renderer => renderer.Name)));
        // Whatever the change, the orders stay consecutive from 1, without gaps or duplicates.
        Assert.Equal([1, 2, 3, 4], renderers.Select(renderer => renderer.SortingOrder).Order());

        // A new layer reaches the renderers at once, without another step.
        layer.UpdateValue(SortingLayers.Effects);
        Assert.All(renderers, renderer => Assert.Equal(SortingLayers.Effects, renderer.SortingLayer));

        SortedArtRoot AddRoot(SceneObject node) => context.Instantiator.AddComponent<SortedArtRoot>(node);

        SceneObject AddArt(string name, SceneObject? parent)
        {
            var node = parent?.CreateChild(name) ?? test.Scene.Create(name);
            renderers.Add(node.Add<SpriteRenderer>());
            // The instantiator of the container adds the component, so the installer must have run
            // before this.
            context.Instantiator.AddComponent<SortedArt>(node).AddRenderer(renderers[^1]);
            return node;
        }
    }

    [Fact]
    public void New_art_is_drawn_over_its_siblings_even_after_other_art_was_destroyed()
    {
        var context = test.Scene.Container;
        context.Install<ArtLayerSorterInstaller>();
        var parent = test.Scene.Create("Parent");
        var (first, second, third) = (AddArt(), AddArt(), AddArt());
        test.Step();
        first.Object.Destroy();
        second.Object.Destroy();
        test.Step();
        var newest = AddArt();
        test.Step();
        // The orders close up after the two removals: the third piece moves to 1, and the new one
        // follows at 2.
        Assert.Equal((1, 2), (third.SortingOrder, newest.SortingOrder));

        Renderer AddArt()
        {
            var renderer = parent.CreateChild("Art").Add<SpriteRenderer>();
            context.Instantiator.AddComponent<SortedArt>(renderer.Object).AddRenderer(renderer);
            return renderer;
        }
    }
}
