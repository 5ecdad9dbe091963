/*
 * Checks the features built on top of the player's profile: autosell, the age gate, stored
 * options, redeem codes and currency rates, and that the profile's key names are unique. The tests
 * that need a player build a TestProfile from JSON in the server's format and fetch the class
 * under test with Get. They then compare the items collected in a request, or the text of what was
 * sent to the server. Where an answer of the server matters, Respond gives it by change number and
 * Step runs before the result is read. A profile belongs to one test, which disposes it with
 * using.
 */
using Vell.Game.Profile;

namespace Vell.Tests.Profile;

public class ProfileFeatureTests
{
    /// <summary>Each alien is written as "id base form stars level". Aliens with more than three stars are never sold here.</summary>
    [Theory]
    [InlineData("", "n1 bolgrum 0 1 1", "")]
    [InlineData("o1 bolgrum 0 2 1", "n1 bolgrum 0 2 1", "n1")]
    [InlineData("o1 bolgrum 0 3 1", "n1 bolgrum 0 3 1", "n1")]
    [InlineData("o1 bolgrum 0 3 1,o2 bolgrum 0 2 5", "n1 bolgrum 0 2 3", "")]    // the best copy is o1, and its level is lower
    [InlineData("o1 bolgrum 1 5 9", "n1 bolgrum 0 1 1", "")]    // another form isn't a copy
    [InlineData("o1 bolgrum 0 5 9", "n1 bolgrum 0 4 1", "")]
    [InlineData("", "n1 bolgrum 0 1 1,n2 bolgrum 0 1 1,n3 bolgrum 0 1 1", "n1,n2")]
    [InlineData("", "n1 bolgrum 0 1 1,n2 bolgrum 0 3 1", "n1")]
    public void Autosell_sells_a_new_alien_only_if_the_best_kept_copy_has_at_least_its_stars_and_level(string ownedAliens, string newAliens, string soldIds)
    {
        // The two dollar signs make single braces plain JSON text, while double braces insert a
        // value. An empty ownedAliens gives "aliens": [], a player without aliens.
        using var profile = new TestProfile($$"""{ "aliens": [{{ConvertToJson(ownedAliens)}}] }""");
        // With nothing owned, three equal new aliens give "n1,n2": one copy has to stay, and it is
        // the last. With n1 at one star and n2 at three, n2 is the better copy and stays, so n1 is
        // sold. A single new alien without a copy is kept, however weak it is.
        var receipt = profile.Receive($$"""{ "addedAliens": [{{ConvertToJson(newAliens)}}] }""");
        var request = TestRequests.Factory.Create(ProfileModificationReason.AutoSell);

        // The call has to come first, because it fills the request that the next line reads. Its
        // result must be true exactly when something was sold. GetMaxTierToSell turns the player's
        // option into the highest star tier that may go.
        Assert.Equal(soldIds != "", profile.Get<ItemAutosellService>().AutosellAlienBasedOnReceipt(request, receipt, AutosellType.THREE_STAR_AND_UNDER.GetMaxTierToSell()));
        // Nothing is sent to the server here. The sold aliens are the removal items in the
        // request, and the joined text compares their order as well as their ids.
        Assert.Equal(soldIds, string.Join(',', request.Items.EnumerateAll<ProfileRequestItemRemoveAlien>().Select(item => item.InstanceID)));
    }

    [Fact]
    public void Autosell_sells_duplicate_heroes_only_up_to_the_chosen_star_tier()
    {
        using var profile = new TestProfile("""{ "characters": [{ "baseID": "toby", "instanceID": "o1", "tier": 4, "level": 1 }] }""");
        // Both new heroes are copies of the owned o1. The level doesn't protect a hero as it does
        // an alien: n3 is sold at level 9 although o1 has only level 1, because o1 has more stars.
        var receipt = profile.Receive("""
            { "addedCharacters": [{ "baseID": "toby", "instanceID": "n3", "tier": 3, "level": 9 }, { "baseID": "toby", "instanceID": "n4", "tier": 4, "level": 1 }] }
            """);
        var request = TestRequests.Factory.Create(ProfileModificationReason.AutoSell);

        Assert.True(profile.Get<ItemAutosellService>().AutosellCharacterBasedOnReceipt(request, receipt, maxTierForAutosell: 3));
        // The hero n4 is a copy as well, but its tier 4 is above the chosen limit of 3, so it must
        // not appear here.
        Assert.Equal(["n3"], request.Items.EnumerateAll<ProfileRequestItemRemoveCharacter>().Select(item => item.InstanceID));
    }

    /// <summary>Two values with the same key would overwrite each other.</summary>
    [Fact]
    public void Every_value_of_the_profile_has_a_key_of_its_own() => Assert.All(typeof(VellKeyValueKeys).GetFields().GroupBy(static field => (string)field.GetValue(null)!),
        static fields => Assert.True(fields.Count() == 1, $"VellKeyValueKeys: {string.Join(" and ", fields.Select(static field => field.Name))} have the same key '{fields.Key}'"));

    /// <summary>
    /// Turns "n1 bolgrum 0 2 1" into an object with instanceID n1, baseID bolgrum, archetypeID "0",
    /// tier 2 and level 1. Commas separate aliens and single spaces separate their five parts, so
    /// no part may contain either. RemoveEmptyEntries makes an empty text give no alien. Without
    /// it, Split would return one empty entry, and reading parts[1] would throw.
    /// </summary>
    static string ConvertToJson(string aliens) => string.Join(',', aliens.Split(',', StringSplitOptions.RemoveEmptyEntries).Select(alien => alien.Split(' ')).Select(
        parts => $$"""{ "instanceID": "{{parts[0]}}", "baseID": "{{parts[1]}}", "archetypeID": "{{parts[2]}}", "tier": {{parts[3]}}, "level": {{parts[4]}} }"""));

    /// <summary>Players are old enough from 13 years on.</summary>
    [Theory]
    [InlineData("2010-06-15", "2023-06-14", 12, false, false)]
    [InlineData("2010-06-15", "2023-06-15", 13, true, true)]
    [InlineData("2004-02-29", "2023-02-28", 18, true, true)]    // celebrates on the 28th, but is a year older only on 1 March
    [InlineData("2004-02-29", "2024-02-29", 20, true, true)]
    public void Age_and_birthday_are_calculated_with_the_date_of_the_server(string birth, string today, int age, bool isBirthday, bool isOldEnough)
    {
        using var profile = new TestProfile($$"""{ "birthDate": { "date": "{{birth}}T00:00:00.000Z" } }""");
        // The last minute of the day shows that the age changes with the date and not before: born
        // on 2010-06-15, the player is still 12 at 23:59 on 2023-06-14. Parse converts a time with
        // Z to the local time zone, so ToUniversalTime is needed to get the same instant in UTC on
        // every machine.
        profile.Time.Now = DateTime.Parse(today + "T23:59:00Z").ToUniversalTime();
        var gate = profile.Get<AgeGateProfileInterface>();
        // Comparing one tuple shows all three values when a case fails. For the birth date
        // 2004-02-29, the day 2023-02-28 counts as the birthday while the age is still 18, so the
        // two can't be derived from each other.
        Assert.Equal((age, isBirthday, isOldEnough), (gate.AgeInYears, gate.IsBirthdayToday, gate.UserIsOlderThanGatedAge));
    }

    [Fact]
    public void An_age_counts_once_the_server_has_confirmed_it_and_a_user_tag_overrides_it()
    {
        using var profile = new TestProfile();
        var gate = profile.Get<AgeGateProfileInterface>();
        var request = TestRequests.Factory.Create(ProfileModificationReason.AgeGatePrompt);
        // This request is never sent.
        gate.SetUserBirthDate(request, new(1990, 1, 2));
        // Setting the date only adds an item to the request. The gate goes on as if the question
        // had never been answered.
        Assert.False(gate.UserHasAnsweredAgeGate);
        Assert.False(gate.UserIsOlderThanGatedAge);

        // This request comes from the profile's own factory and is handed to the facade, so it
        // does reach the server as change 1.
        request = profile.Get<GameProfileRequestFactory>().Create(ProfileModificationReason.AgeGatePrompt);
        gate.SetUserBirthDate(request, new(1990, 1, 2));
        profile.Facade.SendCustomRequest(request);
        // A sent change is written as its reason followed by its JSON, with single quotes in place
        // of double ones.
        Assert.Equal(["AgeGatePrompt {'setBirthDate':{'date':'1990-01-02T00:00:00.000Z'}}"], profile.TakeSentChanges());
        // The date takes effect through this confirmation, which repeats it. Step has to run
        // before the gate is read.
        profile.Respond(changeNumber: 1, """{ "setBirthDate": { "date": "1990-01-02T00:00:00.000Z" } }""");
        profile.Step();
        Assert.Equal((new DateTime(1990, 1, 2), true), (gate.BirthDate, gate.UserIsOlderThanGatedAge));

        // The tag wins over the confirmed date: a player born in 1990 is now treated as too young.
        profile.Tags.SetTag("age:young");
        Assert.False(gate.UserIsOlderThanGatedAge);
    }

    [Fact]
    public void Changed_options_are_stored_in_the_profile_only_once()
    {
        using var profile = new TestProfile();
        var options = profile.Get<PersistantPreferenceManager>();
        // These are the defaults of a profile without stored options. The test relies on them,
        // since it has to choose a different value to make the options dirty.
        Assert.Equal((AutosellType.THREE_STAR_AND_UNDER, AutosellType.THREE_STAR_AND_UNDER), (options.EnableAutosellAlien, options.EnableAutosellCharacter));
        options.EnableAutosellAlien = AutosellType.ALL;
        options.SaveValuesIfDirty();
        options.SaveValuesIfDirty();
        // The option that wasn't touched is written too, with its default 'threeOrLess', so the
        // item holds the complete set.
        const string storedOptions = "'type':'PersistantPreference','instanceID':'PersistantPreference','set':{'EnableAutosellCharacter':'threeOrLess','EnableAutosellAlien':'all'}";
        // The list has one entry although SaveValuesIfDirty was called twice: the first call sends
        // the options and leaves nothing dirty for the second.
        Assert.Equal([$"Options {{'createdCustomItem':[{{{storedOptions}}}]}}"], profile.TakeSentChanges());
    }

    [Theory]
    [InlineData("'EnableAutosellAlien':false,'EnableAutosellCharacter':true", AutosellType.NONE, AutosellType.THREE_STAR_AND_UNDER)]
    [InlineData("'EnableAutosellAlien':'oneOrLess','EnableAutosellCharacter':'some'", AutosellType.ONE_STAR, AutosellType.NONE)]
    public void Autosell_options_of_older_versions_can_still_be_read(string storedOptions, AutosellType aliens, AutosellType heroes)
    {
        // The options are written with single quotes to keep the cases readable. JSON needs double
        // quotes, so they are replaced before the profile is loaded.
        string item = "{'customItems':[{'type':'PersistantPreference','instanceID':'PersistantPreference'," + storedOptions + "}]}";
        using var profile = new TestProfile(item.Replace('\'', '"'));
        var options = profile.Get<PersistantPreferenceManager>();
        // The old switch maps false to NONE and true to THREE_STAR_AND_UNDER. An unknown word such
        // as 'some' gives NONE and not the default, so nothing is sold by mistake.
        Assert.Equal((aliens, heroes), (options.EnableAutosellAlien, options.EnableAutosellCharacter));
    }

    /// <param name="code">Given by the player.</param>
    /// <param name="state">The code's state in the server's response. Null if the game doesn't ask the server.</param>
    /// <param name="outcome">Shown to the player.</param>
    [Theory]
    [InlineData("SHORT23", null, CodeRedeemOutcome.InvalidCode)]
    [InlineData("CODEWITHAZERO0", null, CodeRedeemOutcome.InvalidCode)]
    [InlineData("SUMMER24", "INVALID", CodeRedeemOutcome.InvalidCode)]
    [InlineData("SUMMER24", "used", CodeRedeemOutcome.CodeAlreadyUsed)]    // letter case doesn't matter
    [InlineData("SUMMER24", "REDEEMED", CodeRedeemOutcome.SuccessfullyClaimed)]
    public void A_redeem_code_is_checked_by_the_server_unless_its_format_is_invalid(string code, string? state, CodeRedeemOutcome outcome)
    {
        using var profile = new TestProfile();
        var redemption = profile.Get<GameCodeRedeemInterface>().RedeemCode(code);
        // A badly formed code must not cause a request at all, so the list has to be empty when
        // state is null. Otherwise the code is sent exactly as the player gave it.
        Assert.Equal(state == null ? [] : [$"CodeRedeem {{'redeemCodes':[{{'code':'{code}'}}]}}"], profile.TakeSentChanges());
        if (state != null) profile.Respond(changeNumber: 1, $$"""{ "redeemCodes": [{ "code": "{{code}}", "state": "{{state}}", "type": "MULTI" }] }""");
        // Step runs in both cases, because the outcome is read afterwards whether the server was
        // asked or not.
        profile.Step();
        Assert.Equal(outcome, redemption.Result.Outcome);
    }

    /// <summary>A rate is the value of one unit in dollars, estimated from prices in the store.</summary>
    [Theory]
    [InlineData("usd", 1)]
    [InlineData("eur", .9090)]
    [InlineData("XXX", 0)]
    public void A_currency_code_has_a_conversion_rate_to_dollars_or_zero_if_it_is_unknown(string currency, float rate)
    {
        // The unknown currency is written to the world's log.
        using var test = new TestWorld();
        // Both numbers are rounded to four decimals before they are compared, as a float can't
        // hold .9090 exactly. The known codes are found in lower case, and an unknown one has to
        // give 0 instead of an exception.
        Assert.Equal(rate, new HardCodedCurrencyConverter().GetConversionRateToUSD(currency), precision: 4);
    }
}
