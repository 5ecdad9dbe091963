/*
 * Checks the JSON that the items of a profile request turn into, and that invalid items are left
 * out. Write collects the given items in a new request, serialises them into an empty container
 * and returns its text. The comparison is exact, so key names, field order and number formats all
 * count. The TestWorld in the field records the log, and xUnit creates and disposes one for each
 * test, so warnings of one test don't count in another.
 */
using Kestra.Vantrel.IAP;
using Vell.Framework.Data;
using Vell.Game.Profile;
using Vell.Game.WorldMap;

namespace Vell.Tests.Profile;

public sealed class ProfileRequestTests : IDisposable
{
    /// <summary>
    /// The 40 milliseconds show that the fraction is written with three digits, as .040Z. A time in
    /// UTC keeps the expected text the same in every time zone.
    /// </summary>
    static readonly DateTime Date = new(2030, 5, 17, 10, 0, 0, 40, DateTimeKind.Utc);

    readonly TestWorld test = new();

    public void Dispose() => test.Dispose();

    /// <summary>The server knows exactly these keys.</summary>
    [Fact]
    public void Profile_changes_are_serialised_in_the_format_that_the_server_knows()
    {
        // Items of the same kind share one array and keep the order in which they were added.
        Assert.Equal(
            """{"addedCharacters":[{"baseID":"nima","instanceID":"h1","tier":1,"level":2},{"baseID":"toby","instanceID":"h2","tier":3,"level":4}]}""",
            Write(new ProfileRequestItemAddCharacter("nima", "h1", 1, 2), new ProfileRequestItemAddCharacter("toby", "h2", 3, 4)));
        Assert.Equal(
            """{"addedAliens":[{"baseID":"orbix","archetypeID":"1","instanceID":"a1","tier":1,"level":2}]}""",
            Write(new ProfileRequestItemAddAlien("orbix", "1", "a1", 1, 2)));
        // An added crystal is an object, but a removed one is just its id. The value false is
        // written out and not left away.
        Assert.Equal(
            """{"addedLootBoxes":[{"baseID":"box","instanceID":"b1","readyToOpen":false}],"removedLootBoxes":["b2"]}""",
            Write(new ProfileRequestItemAddLootBox("box", "b1", readyToOpen: false), new ProfileRequestItemRemoveLootBox("b2")));
        // The hero was added between the two aliens, yet a1 and a2 end up in one array: items are
        // grouped by kind.
        Assert.Equal(
            """{"removedAliens":["a1","a2"],"removedCharacters":["h1"]}""",
            Write(new ProfileRequestItemRemoveAlien("a1"), new ProfileRequestItemRemoveCharacter("h1"), new ProfileRequestItemRemoveAlien("a2")));
        // Level-ups and experience are sent as differences, not as new totals.
        Assert.Equal(
            """{"levelUpAliens":[{"instanceID":"a1","deltaLevel":1}],"levelUpCharacters":[{"instanceID":"h1","deltaLevel":1}],"alienXPs":[{"instanceID":"a1","deltaXP":9}]}""",
            Write(new ProfileRequestItemLevelUpAlien("a1", 1), new ProfileRequestItemLevelUpCharacter("h1", 1), new ProfileRequestItemAddAlienXP("a1", 9)));
        Assert.Equal(
            """{"tierUpAliens":[{"instanceID":"a1","deltaTier":1}],"tierUpCharacters":[{"instanceID":"h1","deltaTier":1}],"characterXPs":[{"instanceID":"h1","deltaXP":9}]}""",
            Write(new ProfileRequestItemTierUpAlien("a1", 1), new ProfileRequestItemTierUpCharacter("h1", 1), new ProfileRequestItemAddCharacterXP("h1", 9)));
        // An energy of 0 is a valid amount and is sent. Only a negative one is refused, as the
        // test of invalid changes shows.
        Assert.Equal(
            """{"setCharacterEnergy":[{"instanceID":"h1","totalEnergy":0,"date":"2030-05-17T10:00:00.040Z"}],"setBirthDate":{"date":"2030-05-17T10:00:00.040Z"}}""",
            Write(new ProfileRequestItemSetCharacterEnergy("h1", 0, Date), new ProfileRequestItemSetUserBirthDate(Date)));
        // A team has only one hero, so the last one counts.
        Assert.Equal(
            """{"characterLoadout":["h2"],"alienLoadout":["a1","","a2"]}""",
            Write(new ProfileRequestItemEquipCharacter("h1"), new ProfileRequestItemEquipCharacter("h2"),
                new ProfileRequestItemEquipAlien("a1"), new ProfileRequestItemEquipAlien(""), new ProfileRequestItemEquipAlien("a2")));
        // The crystal to unlock is a single id, whereas timer reductions form an array.
        Assert.Equal(
            """{"startLootBoxUnlocking":"b1","reduceLootBoxTimer":[{"instanceID":"b1","deltaSeconds":60}]}""",
            Write(new ProfileRequestItemStartUnlockingLootBox("b1"), new ProfileRequestItemReduceLootBoxTimer("b1", 60)));
        // Only analytics uses these two.
        Assert.Equal(
            "{}",
            Write(new ProfileRequestItemOpenLootBox("b1", secondsRemaining: 5), new ProfileRequestItemWatchedAd("place", "", finishedAd: true)));
        // A withdrawal is sent as LOSS, as the format has no outcome of its own for it here. A
        // missing expiry date is written as NOEXPIRY and not left out.
        Assert.Equal(
            """{"mapEncounterResults":[{"mapID":"m","zoneID":"z","nodeID":"n","outcome":"LOSS","expiry":"NOEXPIRY"},{"mapID":"m","zoneID":"z","nodeID":"n","outcome":"WIN","expiry":"2030-05-17T10:00:00.040Z"}],"mapReset":[{"mapID":"m"}]}""",
            Write(new ProfileRequestItemMapNodeEncounterResult("m", "z", "n", EncounterOutcome.withdrew, saveDataExpiry: null),
                new ProfileRequestItemMapNodeEncounterResult("m", "z", "n", EncounterOutcome.win, Date), new ProfileRequestItemMapReset("m")));
        // A tag with a value is joined by a colon, so "age" and "old" become "age:old". To remove
        // it, the name before the colon is sent.
        Assert.Equal(
            """{"setUserTags":["secured","age:old"],"removeUserTags":["age"]}""",
            Write(new ProfileRequestItemSetUserTag("secured"), new ProfileRequestItemSetUserTag("age", "old"), new ProfileRequestItemRemoveUserTag("age")));
        // The key is itself the name of the property, so each pair is an object of its own, while
        // a removed key is a plain text.
        Assert.Equal(
            """{"setKeyValues":[{"k":1}],"removeKeyValues":["l"]}""",
            Write(new ProfileRequestItemSetKeyValue("k", new(1L)), new ProfileRequestItemRemoveKeyValue("l")));
        // The local price of 2 and the estimate of 2.5 dollars differ on purpose, so that a mix-up
        // of the two would show.
        Assert.Equal(
            """{"iaps":[{"transactionID":"t","sku":"gems","priceLocal":2,"currencyCode":"EUR","priceUSD":2.5,"receipt":{"receipt-data":"d","receipt-signature":"s"}}]}""",
            Write(new ProfileRequestItemInAppPurchase(new Purchase(), estimatedPriceUSD: 2.5m)));
    }

    [Fact]
    public void Invalid_profile_changes_are_not_sent_but_logged_as_warnings()
    {
        // Each item breaks one rule: a level change of zero, a negative slot, a negative energy,
        // an unset date, or an id or tag that is empty or null. They are skipped without an
        // exception, and no empty array is left behind. An empty alien id is missing from the list
        // because it stands for a free slot.
        Assert.Equal("{}", Write(
            new ProfileRequestItemLevelUpAlien("a1", deltaLevel: 0), new ProfileRequestItemLevelUpCharacterBoost("h1", slotIndex: -1, deltaLevel: 1),
            new ProfileRequestItemSetCharacterEnergy("h1", totalEnergy: -1, Date), new ProfileRequestItemEquipCharacter(""),
            new ProfileRequestItemEquipAlien(instanceID: null), new ProfileRequestItemSetUserBirthDate(default), new ProfileRequestItemSetUserTag(""),
            new ProfileRequestItemMapReset(""), new ProfileRequestItemRemoveAlien("")));
        // One for each of the changes above.
        Assert.Equal(9, test.Entries.Count(entry => entry.Type == LogType.Warning));
    }

    [Fact]
    public void The_currency_changes_of_a_request_are_added_up_by_type()
    {
        var request = TestRequests.Factory.Create(ProfileModificationReason.Debug);
        request.AddCurrencyDelta(CurrencyType.BasicCurrency, -30);
        // A change of zero leaves no entry in the JSON below.
        request.AddCurrencyDelta(CurrencyType.BasicCurrency, 0);
        request.AddCurrencyDelta(CurrencyType.BasicCurrency, 10);
        // The sum is -30 + 0 + 10 = -20. A currency that the request doesn't mention gives 0.
        Assert.Equal((-20, 0), (request.GetCurrencyDelta(CurrencyType.BasicCurrency), request.GetCurrencyDelta(CurrencyType.PremiumCurrency)));
        // The JSON isn't netted like the sum: the -30 stays under removedCurrency and the 10 under
        // addedCurrency, so the server sees both movements.
        Assert.Equal("Request reason: Debug; items: " + """{"removedCurrency":[{"currencyType":"BasicCurrency","deltaAmount":-30}],"addedCurrency":[{"currencyType":"BasicCurrency","deltaAmount":10}]}""",
            request.ToString());
    }

    /// <summary>
    /// The reason of the request is not part of the returned text, so any would do. Since each call
    /// creates its own request, items can't leak from one comparison into the next.
    /// </summary>
    static string? Write(params IGameProfileModRequestItem[] items)
    {
        var request = TestRequests.Factory.Create(ProfileModificationReason.Debug);
        foreach (var item in items) request.AddItem(item);
        var changes = new MutableDataContainer();
        request.SerializeRequestItemsInto(changes);
        return changes.ToJSON();
    }

    /// <summary>
    /// A purchase with fixed values for the serialisation test. The expected JSON contains the sku,
    /// price, currency, transaction and receipt; the titles, the formatted price and the quantity
    /// don't appear in it.
    /// </summary>
    sealed class Purchase : IPurchasedAndroidProduct
    {
        public string Sku => "gems";
        public string LocalizedTitle => "";
        public string LocalizedDescription => "";
        public string LocalizedPriceAndCurrencyCode => "";
        public decimal LocalizedPrice => 2;
        public string ISOCurrencyCode => "EUR";
        public string TransactionIdentifier => "t";
        public int Quantity => 1;
        public string PurchaseReceiptData => "d";
        public string PurchaseReceiptSignature => "s";
    }
}
