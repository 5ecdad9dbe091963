/*
 * Checks the lookup of a property by type on an object and on its ancestors. A small source
 * component supplies a string, or reports that it has none, and sits on both a child and its
 * parent.
 */
using System.Diagnostics.CodeAnalysis;
using Kestra.Vantrel;
using Vell.Engine.Testing;

namespace Vell.Framework.Tests.Core;

public class ScenePropertyTests
{
    sealed class TextSource : Component, IPropertySource<string>
    {
        /// <summary>The supplied property. Null if there is none.</summary>
        public string? Text;

        public bool TryGetProperty([NotNullWhen(true)] out string? result) => (result = Text) != null;
    }

    [Fact]
    public void A_property_is_either_a_component_itself_or_supplied_by_one()
    {
        using var test = new TestWorld();
        var child = test.Scene.Create("root").CreateChild("child");
        child.Add<TextSource>();
        // The child's own source has a null text, so the search must pass over it and go on to the
        // parent.
        child.Transform.Parent!.Object.Add<TextSource>(source => source.Text = "from above");

        Assert.False(child.TryGetProperty<string>(out _));
        Assert.True(child.TryGetPropertyInParent<string>(out string? found));
        Assert.Equal("from above", found);
        Assert.True(child.TryGetProperty<TextSource>(out _));
    }
}
