using Kestra.Vantrel.Util.Lenses;
using Vell.Framework.Localization;
using Vell.Game.BattleUi;

namespace Vell.Arena;

/// <summary>Shows a status icon while it is enabled.</summary>
public sealed class LensVisualStatusEffect : Component
{
    [Authored] public Sprite? sprite;

    /// <summary>Whether to use the tooltip of the ability or boost that the logic belongs to, if it has one, instead of the texts given here.</summary>
    [Authored] public bool useDefaultsIfAvailable = true;
    [Authored] public string tooltipTitleKey = "", tooltipDescriptionKey = "";
    [Authored] public StatBagType effectBagType;

    [Inject] readonly CombatSystem CombatSystem = null!;
    [Inject] readonly LocalizationHelper locHelper = null!;

    // Null in an encounter's own logic, which belongs to no team. Its icon is for the whole fight.
    [InjectOptional] readonly ICombatTeam? combatTeam;
    [InjectOptional] readonly ICharacterControllerTargeter? targeter;

    [InjectOptional] readonly StatusEffectTooltipConfig? defaultTooltipConfig;

    // Null in headless fights, which have no tooltips.
    [InjectOptional] readonly TooltipWindow.Pool? tooltipPool;

    ILens? statusLens;

    protected override void Activated()
    {
        var tooltip = useDefaultsIfAvailable ? defaultTooltipConfig : null;
        var bag = effectBagType.OwnerFor(combatTeam, CombatSystem, targeter).VisualStatusEffectBag;
        statusLens = bag.CheckOutStatusLens(sprite, tooltip ?? StatusEffectTooltipConfig.Create(tooltipPool, Text(tooltipTitleKey), Text(tooltipDescriptionKey)));
    }

    protected override void Deactivated() => LensUtilities.FlushLens(ref statusLens);

    string? Text(string key) => key.Length > 0 ? locHelper.GetLocalizedString(key, "combat") : null;
}
