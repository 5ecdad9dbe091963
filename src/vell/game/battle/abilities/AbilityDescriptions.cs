using System.Globalization;
using Vell.Framework.Localization;

namespace Vell.Game.Battle;

/// <summary>Provides the texts that describe an ability, with the numbers of the alien that uses it.</summary>
public sealed class AbilityDescriptions(LocalizationHelper texts)
{
    public string GetName(VellAbilityScriptable ability, AlienInstanceRecipe alien) =>
        texts.GetContent(ability.GetNameLocalizationIdForTier(alien.Progress.StarTier.Current));

    /// <summary>Returns the text for an ability that the alien hasn't learnt yet, which can only be its last one.</summary>
    public string DescribeUnlock(AlienInstanceRecipe alien) =>
        texts.GetLocalizedString("ability_locked_reason_insufficient_tier", nameof(LocalizedTextCategory.menu))
            .Replace("[#i/alien]", alien.Representation.LocalizedName).Replace("[#i/tier]", $"{AlienBaseScriptable.TierOfLastAbility}");

    /// <summary>Texts may contain the placeholder [#damage] and, for the ability's buff, [#total], [#amount], [#percent] and [#seconds].</summary>
    public string Describe(VellAbilityScriptable ability, AlienInstanceRecipe alien)
    {
        string text = texts.GetContent(ability.GetDescriptionLocalizationIdForTier(alien.Progress.StarTier.Current));
        if (!text.Contains("[#") || (SceneObject?)ability.AbilityLogic is not { } logic) return text;
        text = ReplacePlaceholder(text, "damage", GetDamage(ability, alien));
        return FindAll<VellAbilityApplyBuff>(logic.Get<VellAbility>()!.Responders).FirstOrDefault() is { } buffStep
            ? DescribeBuff(text, buffStep.resource, alien.Stats) : text;
    }

    /// <summary>Returns the total damage of all blows and shots, including damage over time and effect zones.</summary>
    public static int GetDamage(VellAbilityScriptable ability, AlienInstanceRecipe alien)
    {
        if ((SceneObject?)ability.AbilityLogic is not { } logic) return 0;
        var steps = logic.Get<VellAbility>()!.Responders;
        return FindAll<VellAbilityMelee>(steps).Sum(blow => blow._vellStatFormula.GetInt(alien.Stats))
            + FindAll<VellAbilityShootProjectile>(steps).Sum(shot => shot._vellStatFormula.GetInt(alien.Stats))
            + FindAll<VellAbilityApplyBuff>(steps).Sum(buffStep => buffStep.resource.Get<VellBuffDamagePerSecond>()?.GetTotal(alien.Stats) ?? 0)
            + FindAll<VellAbilitySpawnAreaEffectZone>(steps).Sum(zone => zone.resource.Get<VellAreaEffect>()!.GetDamage(alien.Stats));
    }

    /// <summary>Returns the damage with its icon, or an empty string if there is none.</summary>
    public static string FormatDamage(int damage) =>
        damage > 0 ? $"<sprite name=\"kit/icons/stat_strength\">{damage.ToString(CultureInfo.CurrentCulture)}" : "";

    static string DescribeBuff(string text, SceneObject buff, AlienStats stats)
    {
        float seconds = buff.Get<VellBuff>()!._durationInSeconds.GetFloat(stats);
        text = ReplacePlaceholder(text, "seconds", seconds);
        if (buff.Get<VellBuffTick>() is { } tick) text = ReplacePlaceholder(text, "total", tick.GetTotal(stats));
        if (buff.Get<VellBuffCombatStatAugmentor>() is not { } augmentor) return text;
        float amount = augmentor._amount.GetFloat(stats);
        return ReplacePlaceholder(ReplacePlaceholder(text, "amount", MathF.Truncate(amount)), "percent", MathF.Round(amount * 100));
    }

    static string ReplacePlaceholder(string text, string placeholder, float value) => text.Replace($"[#{placeholder}]", value.ToString(CultureInfo.InvariantCulture));

    static IEnumerable<T> FindAll<T>(List<SceneObject> steps) where T : class => steps.SelectMany(static step => step.GetAllInChildren<T>(includeInactive: true));
}
