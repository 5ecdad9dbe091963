/*
 * Turns a boost and a hero's progress into the texts and numbers of a BoostDescription. Both
 * DescribeBoost overloads end in Describe, which works out each property's power from the level,
 * settles the lock state and fills the placeholders of the localized description. A property's
 * text comes from a key for its level, from a scaled amount or from DescribeProperty's wording,
 * whichever applies first. Nothing is cached or changed, so a description is a snapshot and must
 * be requested again after an improvement.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using Vell.Framework.Localization;

namespace Vell.Game.Model;

public sealed partial class BoostDescriptionService(GameConstantsScriptable gameConstants, LocalizationHelper localizationHelper)
{
    /// <summary>Describes a boost that is in none of the hero's slots. It counts as unlocked, with the values of its first level.</summary>
    public BoostDescription DescribeBoost(ICharacterAbilityBase abilityBase, ICharacterRepresentation representation) =>
        Describe(abilityBase, representation, tier: 1, level: 1, minTier: 1);

    /// <summary>Describes the boost in one of the hero's slots at its present level.</summary>
    public BoostDescription DescribeBoost(ICharacterRepresentation representation, ICharacterProgress characterProgress, int boostSlot) =>
        Describe(
            representation.CharacterBase.LaunchOptionEquipments[boostSlot], representation, characterProgress.StarTier.Current,
            characterProgress.BoostSlots[boostSlot].Current, gameConstants.EconomyScriptable.GetBoostUnlockTier(boostSlot));

    /// <summary>Describes in words how strong a power is. The hero's progress has no effect on the text.</summary>
    public string DescribeProperty(int power, ICharacterProgress? currentProgress = null)
    {
        // The cast avoids integer division, and each bound belongs to the lower band. If the
        // maximum were 100, a power of 30 would be minor, 31 moderate and 91 epic.
        string key = (power / (float)gameConstants.MaxBoostPropertyPower) switch
        {
            <= .3f => "power_description_minor",
            <= .6f => "power_description_moderate",
            <= .9f => "power_description_major",
            _ => "power_description_epic",
        };
        // This token has no slash, so the Placeholder pattern would not match it and it is
        // replaced here.
        return localizationHelper.GetContent(key).Replace("[#power]", Format(power));
    }

    /// <summary>
    /// The lock state and the level text use the real level, while the properties use
    /// describedLevel. A boost at level 0 therefore shows 0 as its level next to the values of
    /// level 1.
    /// </summary>
    BoostDescription Describe(ICharacterAbilityBase ability, ICharacterRepresentation hero, int tier, int level, int minTier)
    {
        // A boost that was never improved is described with the values of its first level.
        int describedLevel = Math.Max(1, level);
        // Keeps the order of the ability's properties.
        var properties = ability.Properties
            .Select(property => new NamedEquipmentProperty { Identifier = property.Id, Power = GetPower(property, describedLevel) }).ToList();
        // Takes the unraised level, because level 0 is what marks a boost as not yet unlocked.
        var (state, reason) = GetLock(hero, tier, level, minTier);
        return new()
        {
            LocalizedTitle = localizationHelper.GetName(ability),
            LocalizedDescription = FillPlaceholders(localizationHelper.GetDescription(ability), category: "p",
                id => ability.Properties.FirstOrDefault(property => property.Id == id) is { } property ? GetPropertyText(property, describedLevel) : null),
            LocalizedLevel = GetMenuText("panel_info_character_level")
                .Replace("[#level]", $"{Format(level)}/{Format(gameConstants.MaxBoostImprovementLevel)}"),
            UnlockState = state,
            LocalizedLockedReason = reason,
            EnergyCost = ability.EnergyCost,
            NamedEquipmentProperties = properties,
            CombatLogic = ability.LaunchLogicTemplateWeakAssetReference,
        };
    }

    string GetPropertyText(BoostProperty property, int level)
    {
        // A level text wins over Amount: "often" at level 2 reads the key "often_2", so a text
        // must exist for each level from 1 up.
        if (property.LevelTextID.Length > 0) return localizationHelper.GetContent($"{property.LevelTextID}_{Format(level)}");
        int power = GetPower(property, level);
        return property.Amount > 0
            ? Format((int)MathF.Round(property.Amount * power / (float)gameConstants.MaxBoostPropertyPower)) : DescribeProperty(power);
    }

    int GetPower(BoostProperty property, int level)
    {
        // The level becomes a fraction of the highest level, and clamping keeps the power between
        // 0 and the maximum even if the curve overshoots. With the default straight curve and both
        // maximums at, say, 10 and 100, level 3 gives 30.
        float progress = property.ProgressionCurve.Evaluate(level / (float)gameConstants.MaxBoostImprovementLevel);
        return (int)MathF.Round(gameConstants.MaxBoostPropertyPower * Math.Clamp(progress, 0, 1));
    }

    (BoostDescription.UnlockType State, string? Reason) GetLock(ICharacterRepresentation hero, int tier, int level, int minTier)
    {
        // Checked before the level, so too few stars lock even a boost that already has levels.
        if (tier < minTier)
        {
            return (BoostDescription.UnlockType.CannotUnlock, FillPlaceholders(GetMenuText("boost_locked_reason_insufficient_tier"), category: "i", id => id switch
            {
                "tier" => Format(minTier),
                "character" => hero.LocalizedName,
                _ => null,
            }));
        }
        if (level < 1) return (BoostDescription.UnlockType.CanUnlock, GetMenuText("boost_locked_reason_unimproved"));
        return (BoostDescription.UnlockType.IsUnlocked, null);
    }

    string GetMenuText(string key) => localizationHelper.GetLocalizedString(key, nameof(LocalizedTextCategory.menu));

    /// <summary>Fills in placeholders like [#p/heal], in which "p" is the category and "heal" the id. Unknown ones stay as they are.</summary>
    static string FillPlaceholders(string text, string category, Func<string, string?> getReplacement) => Placeholder().Replace(
        text, match => (match.Groups["category"].Value == category ? getReplacement(match.Groups["id"].Value) : null) ?? match.Value);

    static string Format(int value) => value.ToString(CultureInfo.InvariantCulture);

    /// <summary>
    /// Both parts accept only letters, digits and underscores, so a property whose id holds a
    /// hyphen or a space could not be named in a text.
    /// </summary>
    [GeneratedRegex(@"\[#(?<category>[\p{L}\p{N}_]+)/(?<id>[\p{L}\p{N}_]+)\]")]
    private static partial Regex Placeholder();
}
