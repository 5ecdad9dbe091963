/*
 * Checks that the numbers in ability descriptions agree with what the abilities do in a simulated
 * fight. Each test uses an ability, lets enough time pass, and compares the measured change with
 * the result of AbilityDescriptions for the same asset and alien. Most expected numbers are
 * measured instead of written down, so new values in the assets don't break the tests as long as
 * fight and description agree.
 */
using Vell.Game.Battle;
using Vell.Tests.Model;

namespace Vell.Tests.Battle;

public class AbilityDescriptionTests
{
    /// <summary>
    /// The side is the one whose health changes: the opponent's for the first two abilities, the
    /// user's own for DeepBreath.
    /// </summary>
    [Theory]
    [InlineData("FlareUp", "[#damage]", Side.Right)]
    [InlineData("PollenPuff", "[#total]", Side.Right)]
    [InlineData("DeepBreath", "[#total]", Side.Left)]
    public void An_ability_changes_health_by_exactly_the_number_in_its_description(string ability, string descriptionText, Side changedSide)
    {
        using var fight = new TestFight();
        var health = fight.Health(changedSide);
        // Leaves room for a loss and for healing.
        health.SetValue(health.WholeValue / 2);
        int healthBefore = health.CurrentValue.Current;
        fight.UseAbility(Side.Left, ability);
        fight.RunSeconds(10);

        // The ability has the same text for all star tiers.
        var asset = fight.World.Resources.Load<VellAbilityScriptable>("ScriptableObjects/Abilities/" + ability);
        // The text consists of the placeholder alone, so the description is just the number.
        var descriptions = new AbilityDescriptions(TestTexts.CreateHelper((asset.GetDescriptionLocalizationIdForTier(1), descriptionText)));
        Assert.Equal(Math.Abs(health.CurrentValue.Current - healthBefore).ToString(), descriptions.Describe(asset, fight.Encounter.LeftTeam.Aliens[0]));
    }

    [Theory]
    [InlineData("HotPaws")]
    [InlineData("ItchPowder")]
    [InlineData("BrambleBed")]
    public void The_damage_shown_for_an_ability_is_all_the_damage_that_it_does_over_time(string ability)
    {
        using var fight = new TestFight();
        fight.UseAbility(Side.Left, ability);
        fight.RunSeconds(12);

        var asset = fight.World.Resources.Load<VellAbilityScriptable>("ScriptableObjects/Abilities/" + ability);
        // Nothing else hurts or heals the right side here, so its missing health is the sum of all
        // ticks. The 12 seconds must outlast the effect.
        Assert.Equal(fight.Health(Side.Right).MissingValue, AbilityDescriptions.GetDamage(asset, fight.Encounter.LeftTeam.Aliens[0]));
    }

    [Fact]
    public void The_description_of_a_buff_names_its_strength_and_duration()
    {
        using var fight = new TestFight();
        var asset = fight.World.Resources.Load<VellAbilityScriptable>("ScriptableObjects/Abilities/SlipAway");
        var descriptions = new AbilityDescriptions(TestTexts.CreateHelper((asset.GetDescriptionLocalizationIdForTier(1), "[#percent] % for [#seconds] s")));
        fight.UseAbility(Side.Left, "SlipAway");
        fight.RunSeconds(2);
        // Two seconds are enough for the buff to start, but not for it to end. Single also fails
        // if the ability adds a second augmentation. The value is a fraction, so .25 would have to
        // be shown as 25 %.
        float dodgeChance = fight.Fighter(Side.Left).StatAugmentations.Single().Value;
        // SlipAway lasts 7 seconds.
        Assert.Equal($"{MathF.Round(dodgeChance * 100)} % for 7 s", descriptions.Describe(asset, fight.Encounter.LeftTeam.Aliens[0]));
    }
}
