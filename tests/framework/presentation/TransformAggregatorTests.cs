/*
 * Checks that an aggregator adds the requested offsets to the position its object had at first,
 * and that disposing an offset removes its share. Each result is read after a step.
 */
using Vell.Engine.Testing;
using Vell.Framework.Presentation;

namespace Vell.Framework.Tests.Presentation;

public class TransformAggregatorTests
{
    [Fact]
    public void An_object_with_offsets_is_placed_at_its_origin_plus_all_active_offsets()
    {
        using var test = new TestWorld();
        // The position is set while the component is prepared, so it becomes the origin.
        var aggregator = test.Add<TransformAggregator>(prepare: component => component.Transform.LocalPosition = new(5));
        var firstOffset = aggregator.RequestLocalPositionOffset();
        firstOffset.SetData(new(1, 0, 0));
        new TweenableVector3Lens(aggregator.RequestLocalPositionOffset()).Vector = new(0, 2, 0);
        test.Step();
        Assert.Equal(new(5 + 1, 5 + 2, 5), aggregator.Transform.LocalPosition);

        firstOffset.Dispose();
        test.Step();
        Assert.Equal(new(5, 5 + 2, 5), aggregator.Transform.LocalPosition);
    }
}
