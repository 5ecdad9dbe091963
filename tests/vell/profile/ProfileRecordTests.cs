/*
 * Checks how hero and alien records are read from the server's JSON and written back. Read makes a
 * container from the text, TryParseFromDataContainer fills a record and returns whether its
 * required fields were there, and WriteIntoDataContainer fills an empty container. The result is
 * compared as text, so the order of the fields counts too.
 */
using Vell.Framework.Data;
using Vell.Game.Profile;

namespace Vell.Tests.Profile;

public class ProfileRecordTests
{
    [Theory]
    [InlineData("\"energyReportDate\": \"2030-05-17T10:00:00.000Z\"", 40)]
    [InlineData("\"energyReportDate\": \"soon\"", null)]
    [InlineData("\"xp\": 5", null)]
    public void The_energy_of_a_hero_is_read_only_if_it_has_a_valid_date(string extraFields, int? energy)
    {
        var hero = new ProfileItemCharacter();
        Assert.True(hero.TryParseFromDataContainer(Read(
            $$"""{ "baseID": "vell", "instanceID": "a", "tier": 1, "level": 2, "energy": 40, "boostLevels": [2, 0, 1], {{extraFields}} }""")));
        // The record itself is valid in all three cases. With the date "soon" or without a date,
        // the energy of 40 is dropped and Energy is null.
        Assert.Equal(energy, hero.Energy?.EnergyAmount);
        Assert.Equal([2, 0, 1], hero.BoostLevels);
    }

    [Fact]
    public void An_alien_record_needs_a_form_but_no_experience()
    {
        var alien = new ProfileItemAlien();
        Assert.False(alien.TryParseFromDataContainer(Read("""{ "baseID": "orbix", "instanceID": "a", "tier": 1, "level": 2 }""")));
        Assert.False(alien.IsValid);
        const string complete = """{"baseID":"orbix","archetypeID":"1","instanceID":"a","tier":1,"level":2}""";
        // The same record object is parsed again, so a failed attempt must not keep it from
        // becoming valid.
        Assert.True(alien.TryParseFromDataContainer(Read(complete)));
        Assert.True(alien.IsValid);
        var writtenRecord = new MutableDataContainer();
        alien.WriteIntoDataContainer(writtenRecord);
        Assert.Equal(complete, writtenRecord.ToJSON());
    }

    [Theory]
    [InlineData("""{"baseID":"vell","instanceID":"a","tier":2,"abilityLevels":[3,1]}""", true)]
    [InlineData("""{"baseID":"vell","instanceID":"a","tier":2}""", true)]
    [InlineData("""{"baseID":"vell","instanceID":"a"}""", false)]
    public void A_hero_record_of_older_servers_is_written_as_it_was_read(string json, bool isComplete)
    {
        var hero = new ProfileItemAvatar();
        Assert.Equal(isComplete, hero.TryParseFromDataContainer(Read(json)));
        var writtenRecord = new MutableDataContainer();
        if (isComplete) hero.WriteIntoDataContainer(writtenRecord);
        // An incomplete record isn't written, which leaves the container at "{}". A complete one
        // has to match exactly, so missing abilityLevels must not come back as an empty list.
        Assert.Equal(isComplete ? json : "{}", writtenRecord.ToJSON());
    }

    static MutableDataContainer Read(string json) => MutableDataContainer.JSONToMutableDataContainer(json)!;
}
