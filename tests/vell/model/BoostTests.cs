/*
 * Checks the price, the outcome and the description of improving a hero's boosts. AddHero puts a
 * hero with one boost at a chosen level into the inventory, which the requester shares and reads
 * by the id "hero". Requests end in the nested Sender, which keeps them unanswered until a test
 * resolves the response, so a test can look at the state in between. The random draw is set
 * through the test world before a request is made.
 */
using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Data;
using Vell.Game.Profile;
using Vell.Tests.Profile;

namespace Vell.Tests.Model;

public sealed class BoostTests : IDisposable
{
    readonly TestWorld test = new();
    readonly Inventory inventory;
    readonly Sender sender = new();
    readonly BoostImprovementRequester requester;
    readonly GameConstantsScriptable constants = new()
    {
        EconomyScriptable = new()
        {
            // In stars. A hero has three slots; the third also unlocks at 3.
            BoostSlotUnlockTiers = [1, 3],
            BoostImprovementCurves =
            [
                new()
                {
                    // Cost rises and chance falls in a straight line. Level 3 lies in the middle
                    // of both curves: 333 x .5 = 166.5, which becomes 165, and a chance of .5.
                    UnlockCost = 20, MaxImprovementCost = 333, ImprovementCostCurve = Curve.Line(0, 0, 1, 1),
                    ImprovementChanceCurve = Curve.Line(0, 1, 1, 0),
                },
            ],
        },
    };

    public BoostTests()
    {
        inventory = new(constants);
        requester = new(sender, inventory, constants, new([new() { Id = "BasicCurrency" }, new() { Id = "PremiumCurrency" }]),
            TestRequests.Factory);
    }

    public void Dispose() => test.Dispose();

    [Theory]
    [InlineData(1, 0, 0, "Unlock 20 PremiumCurrency")]
    [InlineData(1, 0, 3, "LevelUp 165 BasicCurrency")]    // half of 333, rounded down to a multiple of 5
    [InlineData(1, 0, 5, null)]    // the highest level
    [InlineData(2, 2, 0, null)]    // needs 3 stars
    [InlineData(3, 2, 0, "Unlock 20 PremiumCurrency")]
    public void The_next_improvement_of_a_boost_has_a_price_unless_it_is_locked_or_complete(int tier, int slot, int level, string? expected)
    {
        AddHero(tier, slot, level);
        var price = requester.GetCostToImprove("hero", slot);
        // The price is turned into text so that a row can hold either a whole price or null, which
        // means that there is nothing to buy.
        Assert.Equal(expected, price is { } info ? $"{info.ImprovementType} {info.Cost.Amount} {info.Cost.CurrencyType.Id}" : null);
    }

    /// <summary>At level 3, half of all attempts succeed. The changes are those that are sent besides the price.</summary>
    [Theory]
    [InlineData(.5f, true, """{"levelUpCharacterBoosts":[{"instanceID":"hero","slotIndex":0,"deltaLevel":1}],""")]
    [InlineData(.6f, false, "{")]
    public void An_attempt_to_improve_a_boost_costs_the_same_whether_it_succeeds_or_fails(float roll, bool succeeds, string changes)
    {
        AddHero(tier: 1, slot: 0, level: 3);
        inventory.SetCurrency(CurrencyType.BasicCurrency, 165);
        // The draw must be set before the request, because the outcome is already part of the
        // changes that are sent. A draw of .5 against a chance of .5 still succeeds, so the limit
        // itself counts as success.
        test.World.Random.SetNextDraws(roll);
        var result = requester.RequestBoostImprovement("hero", boostIndex: 0);
        Assert.True(requester.RequestBoostImprovement("hero", boostIndex: 0).IsRejected());    // the first request still waits for its response

        var sentChanges = new MutableDataContainer();
        Assert.Single(sender.Requests).Request.SerializeRequestItemsInto(sentChanges);
        // A failed attempt sends the price alone, so its expected text before the price is just
        // the opening brace. A successful one sends the raised level in the same request as the
        // price.
        Assert.Equal($$"""{{changes}}"removedCurrency":[{"currencyType":"BasicCurrency","deltaAmount":-165}]}""", sentChanges.ToJSON());
        // The caller learns the outcome only once the server has answered, although it was drawn
        // before sending.
        sender.Requests[0].Response.Resolve(new((int)ProfileStatusCode.Success));
        Assert.Equal(succeeds, result.Result.DidSucceed);

        // One unit less than the price of 165. The first request has been answered by now, so it
        // no longer stands in the way, and the count below shows that nothing more was sent.
        inventory.SetCurrency(CurrencyType.BasicCurrency, 164);
        Assert.True(requester.RequestBoostImprovement("hero", boostIndex: 0).IsRejected());
        Assert.Single(sender.Requests);
    }

    [Fact]
    public void An_improvement_that_could_not_be_sent_can_be_requested_again()
    {
        AddHero(tier: 1, slot: 0, level: 3);
        inventory.SetCurrency(CurrencyType.BasicCurrency, 165);
        sender.IsBroken = true;
        // The exception reaches the caller, but must not leave the request marked as waiting.
        // Otherwise the second call would be rejected, like the repeated one in the test above.
        Assert.Throws<InvalidOperationException>(() => requester.RequestBoostImprovement("hero", boostIndex: 0));
        sender.IsBroken = false;
        requester.RequestBoostImprovement("hero", boostIndex: 0);
        // Only the second attempt is listed, because the broken sender throws before it records
        // anything.
        Assert.Single(sender.Requests);
    }

    /// <summary>[#i/luck] stands for any placeholder that isn't known: it stays in the text.</summary>
    [Theory]
    [InlineData(1, 2, 0, BoostDescription.UnlockType.CannotUnlock, "Nima needs 3 [#i/luck]", "Level 0/5")]
    [InlineData(3, 2, 0, BoostDescription.UnlockType.CanUnlock, "ready", "Level 0/5")]
    [InlineData(1, 0, 5, BoostDescription.UnlockType.IsUnlocked, null, "Level 5/5")]
    public void The_description_of_a_boost_names_its_level_and_why_it_is_locked(
        int tier, int slot, int level, BoostDescription.UnlockType state, string? reason, string shownLevel)
    {
        var hero = AddHero(tier, slot, level);
        // The reason depends on both stars and level: too few stars name the hero and the stars
        // needed, enough stars at level 0 give the "ready" text, and a boost above level 0 has no
        // reason at all.
        var boostDescription = CreateDescriptions().DescribeBoost(hero.Representation, hero.Progress, slot);
        Assert.Equal((state, reason, shownLevel), (boostDescription.UnlockState, boostDescription.LocalizedLockedReason, boostDescription.LocalizedLevel));
    }

    /// <summary>
    /// The power is twice the level. A boost that was never improved is described like one of level 1. The boost has no property "hurt", so this
    /// placeholder stays in its description.
    /// </summary>
    [Theory]
    [InlineData(0, 2, "heals minor 2, not [#p/hurt]")]
    [InlineData(2, 4, "heals moderate 4, not [#p/hurt]")]
    [InlineData(5, 10, "heals epic 10, not [#p/hurt]")]
    public void The_power_in_the_description_of_a_boost_grows_with_its_level(int level, int power, string description)
    {
        var hero = AddHero(tier: 1, slot: 0, level);
        var boostDescription = CreateDescriptions().DescribeBoost(hero.Representation, hero.Progress, boostSlot: 0);
        Assert.Equal((power, description), (Assert.Single(boostDescription.NamedEquipmentProperties).Power, boostDescription.LocalizedDescription));
    }

    /// <summary>
    /// The texts are nested. For a boost of level 2 with power 4, "moderate [#power]" becomes
    /// "moderate 4", which then replaces [#p/heal] in "song". The id of the property, "heal", has
    /// to match the name in the placeholder.
    /// </summary>
    BoostDescriptionService CreateDescriptions() => new(constants, TestTexts.CreateHelper(
        ("song", "heals [#p/heal], not [#p/hurt]"), ("panel_info_character_level", "Level [#level]"),
        ("boost_locked_reason_unimproved", "ready"),
        ("boost_locked_reason_insufficient_tier", "[#i/character] needs [#i/tier] [#i/luck]"), ("power_description_minor", "minor [#power]"),
        ("power_description_moderate", "moderate [#power]"), ("power_description_epic", "epic [#power]")));

    /// <summary>
    /// Adds a hero to the inventory and returns it, so that tests can reach it by its id or
    /// describe it directly. Only the boost in the given slot gets the level; the other two stay at
    /// 0. The slot must be 0 to 2.
    /// </summary>
    MutableInventoryCharacterInstance AddHero(int tier, int slot, int level)
    {
        var boost = new CharacterAbilityScriptable { LocalizedDescriptionID = "song", Properties = [new() { Id = "heal" }] };
        // The hero's three boosts.
        var representation = new CharacterRepresentation(
            "Nima", "", new CharacterBaseScriptable { _launchOptionEquipments = [boost, boost, boost] });
        int[] levels = [0, 0, 0];
        levels[slot] = level;
        var hero = new MutableInventoryCharacterInstance(representation, new(tier, level: 1, xp: 0, levels), new("hero", isNew: false), default);
        inventory.AddCharacter(hero, isNew: false);
        return hero;
    }

    /// <summary>
    /// Stands in for the connection to the server. Each request is kept with the deferred whose
    /// promise the requester got, and stays pending until a test resolves it.
    /// </summary>
    sealed class Sender : IProfileRequestSender
    {
        public List<(GameProfileModificationRequest Request, Deferred<GameProfileModificationResponse> Response)> Requests { get; } = [];

        public bool IsBroken { get; set; }

        public IPromise<GameProfileModificationResponse> SendCustomRequest(GameProfileModificationRequest request)
        {
            if (IsBroken) throw new InvalidOperationException("nothing can be sent");
            Requests.Add((request, new()));
            return Requests[^1].Response;
        }
    }
}
