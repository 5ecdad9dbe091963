using Vell.Engine.Testing;
using Vell.Framework.Presentation;

namespace Vell.Framework.Tests.Presentation;

public sealed class WeightedRandomTests : IDisposable
{
    readonly TestWorld test = new();

    public void Dispose() => test.Dispose();

    /// <summary>
    /// Chooses among items with the weights 0, 3 and 1, for each random number from 0 to 3. The old algorithm, which some callers depend on,
    /// chooses the first item for one number too many and the last item for one too few.
    /// </summary>
    [Theory]
    [InlineData(0, 1, 0)]
    [InlineData(1, 1, 1)]
    [InlineData(2, 1, 1)]
    [InlineData(3, 2, 1)]
    public void Weighted_random_choices_follow_the_weights(int randomNumber, int chosenIndex, int chosenIndexByOldAlgorithm)
    {
        WeightedItem[] items = [new(0), new(3), new(1)];
        // Draws are given as fractions from 0 to 1. Both choices below take one.
        float draw = (randomNumber + .5f) / 4;
        test.World.Random.SetNextDraws(draw, draw);

        Assert.Same(items[chosenIndex], WeightedRandom.Choose(items));
        Assert.Equal(chosenIndexByOldAlgorithm, WeightedRandom.ChooseIndex(items));
    }

    [Fact]
    public void Choosing_from_no_items_gives_null_and_from_items_without_weight_the_first()
    {
        Assert.Null(WeightedRandom.Choose<WeightedItem>([]));
        Assert.Equal(0, WeightedRandom.ChooseIndex<WeightedItem>([]));
        WeightedItem[] items = [new(0), new(0)];
        Assert.Same(items[0], WeightedRandom.Choose(items));
    }

    sealed record WeightedItem(int Weight) : IWeighted;
}
