/*
 * Checks small presentation helpers: position offsets, weighted choices, curve estimates and
 * template references. The tests use a world that is created anew for each of them, whose random
 * draws can be set in advance and whose log entries can be searched.
 */
using Vell.Engine.Testing;
using Vell.Framework.Presentation;

namespace Vell.Framework.Tests.Presentation;

public sealed class UtilityTests : IDisposable
{
    readonly TestWorld test = new();

    public void Dispose() => test.Dispose();

    [Fact]
    public void An_object_with_offsets_is_placed_at_its_origin_plus_all_active_offsets()
    {
        var aggregator = test.Add<TransformAggregator>(prepare: component => component.Transform.LocalPosition = new(5));
        var first = aggregator.RequestLocalPositionOffset();
        first.SetData(new(1, 0, 0));
        new TweenableVector3Lens(aggregator.RequestLocalPositionOffset()).Vector = new(0, 2, 0);
        test.Step();
        Assert.Equal(new(6, 7, 5), aggregator.Transform.LocalPosition);

        first.Dispose();
        test.Step();
        Assert.Equal(new(5, 7, 5), aggregator.Transform.LocalPosition);
    }

    /// <summary>Chooses among items with the weights 0, 3 and 1, for each random number from 0 to 3.</summary>
    [Theory]
    [InlineData(0, 1, 0)]
    [InlineData(1, 1, 1)]
    [InlineData(2, 1, 1)]
    [InlineData(3, 2, 1)]
    public void Weighted_random_choices_follow_the_weights(int draw, int chosen, int chosenByOldRule)
    {
        Item[] items = [new(0), new(3), new(1)];
        // The weights add up to 4, so draw 3 gives 3.5 / 4, which lies beyond the 3 of the second
        // item and picks the third. Each of the two choices below takes one draw.
        test.World.Random.SetNextDraws((draw + .5f) / 4, (draw + .5f) / 4);

        Assert.Same(items[chosen], WeightedRandom.Choose(items));
        Assert.Equal(chosenByOldRule, WeightedRandom.ChooseIndex(items));
    }

    [Fact]
    public void Choosing_from_no_items_gives_null_and_from_items_without_weight_the_first()
    {
        Assert.Null(WeightedRandom.Choose<Item>([]));
        // The index is 0 even though there is no item, so callers must check for an empty list
        // before using it.
        Assert.Equal(0, WeightedRandom.ChooseIndex<Item>([]));
        Item[] items = [new(0), new(0)];
        // Both items are equal as records, so comparing references is what tells the first from
        // the second.
        Assert.Same(items[0], WeightedRandom.Choose(items));
    }

    /// <summary>
    /// The estimate for half the height goes 0, .25, .375, .4375, .46875, .484375 and stops there,
    /// still further from .5 than the requested .001.
    /// </summary>
    [Theory]
    [InlineData(10, 5, 0.484375)]
    [InlineData(0, 5, 0)]        // for a flat curve, the estimate is its start
    public void The_input_that_gives_a_value_of_a_curve_is_estimated(float top, float value, float expected) =>
        Assert.Equal(expected, CurveHelper.EstimateInputForCurveValue(Curve.Line(0, 0, 1, top), value, .001f));

    [Fact]
    public void A_reference_to_a_missing_template_is_null_and_logged()
    {
        SceneObject? template = new TemplateObjectResource("Templates/Missing");

        Assert.Null(template);
        Assert.Contains(test.Entries, entry => entry.Text.Contains("Templates/Missing not found"));
    }

    sealed record Item(int Weight) : IWeighted;
}
