/*
 * Checks how an alien base answers from its authored data: which abilities a form has at a star
 * tier, which title and badge belong to a form id, which picture stands in for a missing one, and
 * how its type relates to another. A form id is the position in AlienArchetypes written as text,
 * so "0" is calm and "1" is bold. The tests only read the shared forms and alien, and build their
 * own objects where they need other data.
 */
namespace Vell.Tests.Model;

public class AlienBaseTests
{
    static readonly AlienArchetypeScriptable calm = CreateForm("calm", "kit/calm"), bold = CreateForm("bold", "kit/bold");
    readonly AlienBaseScriptable alien = new() { AlienArchetypes = [calm, bold] };

    /// <summary>
    /// Tier 2 gives three of the four abilities and tier 3 all four; ignoring the lock gives all
    /// four at tier 2 already. An id that matches no form, or isn't a number, gives an empty list
    /// and no exception.
    /// </summary>
    [Theory]
    [InlineData(2, "0", false, 3)]
    [InlineData(2, "0", true, 4)]
    [InlineData(3, "0", false, 4)]
    [InlineData(3, "7", false, 0)]    // there is no form 7
    [InlineData(3, "x", false, 0)]
    public void The_last_of_four_abilities_of_an_aliens_form_unlocks_at_three_stars(int tier, string archetype, bool ignoresLock, int count) =>
        Assert.Equal(count, alien.GetAbilitiesForTier(tier, archetype, ignoresLock).Count);

    [Theory]
    [InlineData("1", "bold", "kit/bold")]
    [InlineData("7", "", "kit/calm")]
    [InlineData("", "", "kit/calm")]
    public void An_unknown_form_has_the_badge_of_the_first_form_and_no_title(string id, string title, string badge)
    {
        Assert.Equal(title, alien.GetArchetypeTitleID(id));
        Assert.Equal(badge, alien.GetArchetypeBadge(id)!.AbsoluteAssetPath);
    }

    [Fact]
    public void An_alien_without_a_badge_uses_its_avatar_instead()
    {
        // The only form is blank, so no badge is set anywhere and both lookups below must fall
        // back to the avatar.
        var alienWithoutBadge = new AlienBaseScriptable { alienBaseAssets = new() { AvatarWeakAsset = new("avatar") }, AlienArchetypes = [new()] };
        // SimpleWeakAsset is the picture that screens show.
        Assert.Equal("avatar", alienWithoutBadge.SimpleWeakAsset.AbsoluteAssetPath);
        Assert.Equal("avatar", alienWithoutBadge.GetArchetypeBadge("0")!.AbsoluteAssetPath);
        // The shared alien has no avatar; its picture is the badge of its first form.
        Assert.Equal("kit/calm", alien.SimpleWeakAsset.AbsoluteAssetPath);
    }

    [Fact]
    public void If_a_type_is_listed_twice_its_first_relationship_counts()
    {
        var stone = new AlienTypeScriptable { AlienTypeId = "stone" };
        var ember = new AlienTypeScriptable
        {
            AlienTypeRelationships =
            [
                new() { AlienType = stone, relationship = AlienTypeRelationship.ADVANTAGE },
                new() { AlienType = stone, relationship = AlienTypeRelationship.DISADVANTAGE },
            ],
        };
        var emberAlien = new AlienBaseScriptable { _alienTypeScriptable = ember };
        Assert.Equal(AlienTypeRelationship.ADVANTAGE, emberAlien.CheckRelationshopAgainstAlienTypeID("stone"));
        Assert.Equal(AlienTypeRelationship.NEUTRAL, emberAlien.CheckRelationshopAgainstAlienTypeID("tide"));
    }

    [Fact]
    public void Resolving_the_type_of_an_alien_without_one_succeeds_with_null()
    {
        Assert.True(alien.TryResolve<AlienTypeScriptable>(out var type));
        Assert.Null(type);
        // Nothing but the type can be resolved.
        Assert.False(alien.TryResolve<int>(out _));
    }

    /// <summary>
    /// Tiers count from 1 and entries from 0: tier 2 reads entry 1, which is 9. Tier 5 would be
    /// entry 4 and gets the last one, 8; tier 0 would be entry -1 and gets the first, 10.
    /// </summary>
    [Theory]
    [InlineData(5, 8)]
    [InlineData(2, 9)]
    [InlineData(0, 10)]
    public void The_charge_amount_of_an_ability_for_a_tier_outside_its_table_is_the_nearest_entry(int tier, int charge)
    {
        var ability = new VellAbilityScriptable { ChargeAmount = 1, descriptors = [new() { ChargeAmount = 10 }, new() { ChargeAmount = 9 }, new() { ChargeAmount = 8 }] };
        Assert.Equal(charge, ability.GetChargeAmountForTier(tier));
        // Without a table, the ability's general amount applies.
        Assert.Equal(1, new VellAbilityScriptable { ChargeAmount = 1 }.GetChargeAmountForTier(tier));
    }

    static AlienArchetypeScriptable CreateForm(string title, string badge) => new()
    {
        LocalizedArchetypeNameId = title,
        BadgeWeakAsset = new(badge),
        AbilityStructure = new() { AbilityEquipment = [new(), new(), new(), new()] },
    };
}
