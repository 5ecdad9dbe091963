/*
 * Checks that SetParent keeps an object in place in the world, for plain transforms and for UI
 * rectangles. Each test places a child, gives it a new parent, and compares its world position,
 * which has to come from a newly computed local position.
 */
using Vell.Engine.Testing;

namespace Vell.Engine.Tests.Objects;

public sealed class TransformTests : IDisposable
{
    readonly TestWorld test = new();

    public void Dispose() => test.Dispose();

    [Fact]
    public void An_object_keeps_its_world_position_when_it_gets_a_rotated_and_scaled_parent()
    {
        var parent = test.Scene.Create("Parent");
        parent.Transform.LocalPosition = new(3, 4, 0);
        // Mirrored along y, and flat along z: a matrix with this scale has no inverse.
        parent.Transform.LocalScale = new(2, -2, 0);
        parent.Transform.LocalEulerAngles = new(0, 0, 90);
        var child = test.Scene.Create("Child").Transform;
        child.LocalPosition = new(5, 6, 0);

        child.SetParent(parent.Transform);

        // The child lies (2, 2) from its parent. Rotated back by 90 degrees and divided by the
        // scale, that is a distance of 1 along both local axes.
        Assert.Equal(5, child.Position.X, 4);
        Assert.Equal(6, child.Position.Y, 4);
        Assert.Equal(new Vector3(3, 4, 0), parent.Transform.ToWorld(Vector3.Zero));
    }

    [Fact]
    public void A_UI_rectangle_keeps_its_place_on_the_screen_when_its_parent_changes()
    {
        UIRect smallParent = CreateParent(size: 300), largeParent = CreateParent(size: 900);
        var child = (UIRect)smallParent.Object.CreateChild("Child", isRect: true).Transform;
        // The position counts from the lower left corner of the parent. Both parents have the same centre.
        child.AnchorMin = child.AnchorMax = Vector2.Zero;
        var position = child.Position;

        child.SetParent(largeParent);

        Assert.Equal(position, child.Position);
        // From the common centre, the corners lie at -150 and -450, so the child, which sat on the
        // small corner, is now 300 from the large one.
        Assert.Equal(new((900 - 300) / 2), child.AnchoredPosition);

        UIRect CreateParent(float size)
        {
            var rect = test.Scene.Create("Parent").GetOrCreateRect();
            rect.SizeDelta = new(size);
            return rect;
        }
    }
}
