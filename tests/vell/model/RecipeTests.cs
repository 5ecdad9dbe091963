/*
 * Checks the steps that turn stored templates and readings into what a battle or a screen uses:
 * localized alien texts, an opponent scaled by difficulty and a hero's current energy. The
 * constants are made in code with simple round values, so that each expected number can be worked
 * out by hand.
 */
using Vell.Game.Online;

namespace Vell.Tests.Model;

public sealed class RecipeTests : IDisposable
{
    readonly TestWorld test = new();
    /// <summary>
    /// Both curves return the rating itself, so a rating of 2 stands for two stars and two levels.
    /// Heroes gain one point of energy every 600 seconds.
    /// </summary>
    readonly GameConstantsScriptable constants = new()
    {
        StatBalanceScriptable = new(),
        DefaultAIProfile = new(),
        EconomyScriptable = new() { EnergyRegenIntervalSeconds = 600 },
        DifficultyBalance = new()
        {
            CharacterLevelCurve = Curve.Line(0, 0, 100, 100),
            CharacterStarTierCurve = Curve.Line(0, 0, 100, 100),
        },
    };

    public void Dispose() => test.Dispose();

    [Fact]
    public void The_name_of_an_alien_is_filled_into_its_title()
    {
        var texts = TestTexts.CreateHelper(("orbix", "Orbix"), ("calm", "[#alien], calm [#alien]"));
        // Keys of texts are converted to lower case, so this one leads to the text "calm".
        var archetype = new AlienArchetypeScriptable { LocalizedArchetypeNameId = "Calm" };
        var alien = new AlienBaseScriptable { LocalizedNameID = "orbix", LocalizedDescriptionID = "lost", AlienArchetypes = [archetype] };
        var representation = AlienRepresentation.Localize(texts, alien, "0");
        // There is no text "lost", so its key is shown.
        Assert.Equal(("Orbix", "~lost", "Orbix, calm Orbix"), (representation.LocalizedName, representation.LocalizedDescription, representation.LocalizedTitle));
    }

    [Fact]
    public void A_difficulty_rating_adds_stars_and_levels_to_an_opponent()
    {
        var template = new CombatCharacterInstanceTemplateScriptable();
        template.fullCharacterTemplate.characterTemplate = new(new CharacterBaseScriptable(), starTier: 1, level: 3, boostLevels: [2, 1]);
        var heroes = new CharacterInstanceRecipe.FactoryFromBase(new(constants), TestTexts.CreateHelper());
        var factory = new CombatCharacterInstanceRecipe.FactoryFromCombatTemplate(heroes, constants);

        var opponent = factory.Create(difficultyRating: 2, template);
        var progress = opponent.CharacterRecipe.Progress;
        // The rating is added to the template: 1 + 2 stars and 3 + 2 levels.
        Assert.Equal((3, 5), (progress.StarTier.Current, progress.Level.Current));
        // The third slot has the last of the given levels.
        Assert.Equal([2, 1, 1], progress.BoostSlots.Select(slot => slot.Current));
        // The template names no AI profile, so the opponent gets the default one.
        Assert.Equal([constants.DefaultAIProfile], opponent.AIProfiles!);
        Assert.Equal(new(EnergyAmount: 0, MaxEnergy: 100, TimeSpan.Zero), opponent.CharacterRecipe.EnergyReadingSource.EnergyReading);
    }

    /// <summary>The hero had 2 of 5 points at 10:05. The next ones come at 10:10, 10:20 and 10:30, because all heroes gain energy at the same times.</summary>
    [Theory]
    [InlineData("10:09:59", 2, 1)]
    [InlineData("10:10:00", 3, 600)]
    [InlineData("12:00:00", 5, 600)]
    [InlineData("09:00:00", 2, 600)]    // the clock was set back
    public void A_heros_energy_regenerates_at_fixed_intervals_up_to_its_maximum(string now, int energy, int secondsToNext)
    {
        var time = new TestTime();
        // The test clock starts at 10:00, which makes this 10:05.
        var storedTime = time.Now.AddMinutes(5);
        // Keeps the date and replaces only the time of day.
        time.Now = time.Now.Date + TimeSpan.Parse(now, System.Globalization.CultureInfo.InvariantCulture);
        var container = new Container(test.Scene.Container, "Energy");
        container.Bind<Framework.Online.ITimeService>().ToInstance(time);
        // The service gets the clock and the constants from this container, so both must be bound
        // before it is created.
        container.Bind<GameConstantsScriptable>().ToInstance(constants);

        var reading = container.Instantiator.Create<EnergyMeterService>().CalculateEnergy(new(new(storedTime, EnergyAmount: 2), MaxEnergy: 5));
        // At 10:10:00 the point has just been gained and a full interval lies ahead. By 12:00
        // twelve such moments have passed, but 2 + 12 is limited to 5. A clock before the stored
        // time takes no energy away.
        Assert.Equal(new(energy, 5, TimeSpan.FromSeconds(secondsToNext)), reading);
    }
}
