using Kestra.Vantrel.Util.Lenses;
using Vell.Framework.Localization;
using Vell.Game.BattleUi;

namespace Vell.Arena;

/// <summary>Shows a status icon while it is enabled.</summary>
public sealed class LensVisualStatusEffect : Component
{
    [Authored] public Sprite? sprite;

    /// <summary>The tooltip of the ability or boost that the logic belongs to, if it has one, goes before the texts given here.</summary>
    [Authored] public bool useDefaultsIfAvailable = true;
    [Authored] public string tooltipTitleKey = "", tooltipDescriptionKey = "";
    [Authored] public StatBagType effectBagType;

    [Inject] readonly CombatSystem CombatSystem = null!;
    [Inject] readonly LocalizationHelper locHelper = null!;

    // An encounter's logic belongs to no team; its icon is for the whole fight.
    [InjectOptional] readonly ICombatTeam? combatTeam;
    [InjectOptional] readonly ICharacterControllerTargeter? targeter;

    [InjectOptional] readonly StatusEffectTooltipConfig? defaultTooltipConfig;

    // Fights that nobody watches have no tooltips.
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
