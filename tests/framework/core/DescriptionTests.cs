/*
 * Covers texts that follow observable values, the registry that hands out observables by name, and
 * the lookup of currencies. Descriptions push a new text through OnUpdate as soon as their source
 * changes. The registry may be asked for a name before anything is registered under it, and the
 * observable it gives out then takes over the later registration.
 */
using Kestra.Vantrel;
using Kestra.Vantrel.Util;

namespace Vell.Framework.Tests.Core;

public class DescriptionTests
{
    [Fact]
    public void A_description_follows_its_value()
    {
        var texts = new List<string>();
        var source = new DiscernibleStruct<int>(3);
        var description = new DiscernibleValueDescription<int>(source).DescriptionSource;
        var pair = new ValueDescription<int, int>(1, 2, (a, b) => $"{a}/{b}");
        description.OnUpdate += texts.Add;
        pair.OnUpdate += texts.Add;

        Assert.Equal(("3", "1/2"), (description.Description, pair.Description));
        source.UpdateValue(4);
        // Update returns whether the values have changed.
        Assert.False(pair.Update(1, 2));
        Assert.True(pair.Update(1, 3));
        // The update to the same pair, 1 and 2, raised no event, so each description contributes
        // one text.
        Assert.Equal(["4", "1/3"], texts);
    }

    [Fact]
    public void A_value_can_be_observed_before_it_is_registered()
    {
        var manager = new DescriptionManager();
        var coins = manager.GetObservable<int>("coins");
        int changeCount = 0;
        coins.OnValueChanged += () => changeCount++;

        // Neither a value of another type nor null takes the name.
        manager.RegisterObservable<bool>(new DiscernibleStruct<bool>(), "coins");
        manager.RegisterObservable<int>(null, "coins");
        manager.RegisterObservable(new DiscernibleStruct<int>(10), "coins");

        // Of the three registrations, only the one with 10 reached the observable, hence a single
        // change.
        Assert.Equal((1, 10), (changeCount, coins.GetCurrentValue()));
        Assert.Same(coins, manager.GetObservable<int>("coins"));
        // A name can be taken only once. The second int registration throws instead of replacing
        // the first.
        var error = Assert.Throws<Exception>(() => manager.RegisterObservable(new DiscernibleStruct<int>(), "coins"));
        Assert.StartsWith("Already registered observable ", error.Message);
        Assert.EndsWith(" for type Int32, identifier coins", error.Message);
    }

    [Fact]
    public void Currencies_are_found_by_exact_identifier_and_ordered_by_priority()
    {
        var service = new VirtualCurrencyDescriptionService([new() { Id = "Basic" }, new() { Id = "Premium", Priority = 1 }]);
        var basic = service.GetCurrencyFromId("Basic")!;

        Assert.Null(service.GetCurrencyFromId("basic"));
        // Basic, which sets no priority, sorts before Premium with priority 1.
        Assert.Equal(-1, service.Compare(basic, service.GetCurrencyFromId("Premium")!));
        Assert.Throws<ArgumentException>(() => new VirtualCurrencyDescriptionService([new() { Id = "a" }, new() { Id = "a" }]));
    }
}
