using Kestra.Vantrel.Util;
using Vell.Framework.Localization;
using Vell.Game.BattleUi;

namespace Vell.Arena;

/// <summary>An ability of an alien in the arena. Tiles of its colour charge it. When it is used, its logic waits in a queue.</summary>
public sealed class CombatTechnique(VellAbilityScriptable equipment, CombatTorkInstance combatTorkInstance, Meter meter)
{
    [Inject] readonly AbilityProcessor abilityProcessor = null!;
    [Inject] readonly ICombatTeam combatTeam = null!;
    [Inject] readonly CombatSystem combatSystem = null!;
    [Inject] readonly ActionResponseSceneObjectFactory segHelper = null!;
    [Inject] readonly LocalizationHelper locHelper = null!;

    // Null in headless fights, which have no tooltips.
    [InjectOptional] readonly TooltipWindow.Pool? tooltipPool;

    readonly DiscernibleStruct<bool> usable = new(true);
    IQueueSegment? ability;

    public event Action? OnAbiltiyActivated;

    public VellAbilityScriptable BaseEquipment => equipment;
    public TileColor ChargeColor => equipment.ChargeColor;
    public EquipmentUsage EquipmentUsage => equipment.Usage;
    public Meter Meter => meter;
    public bool IsCharged => meter.PercentageValue.Current >= 1;
    public IDiscernibleValue<bool> Usable => usable;

    /// <summary>Whether the technique was used and its logic isn't finished yet.</summary>
    public bool IsInUse => ability != null && abilityProcessor.IsWaitingOrRunning(ability);

    public void EnableAbilityUsage() => usable.UpdateValue(true);
    public void DisableAbilityUsage() => usable.UpdateValue(false);

    public void RunAbility()
    {
        if (equipment.AbilityLogic.LoadResource() is not { } combatLogic)
        {
            Snitch.LogError($"Can't load the logic of the technique '{equipment}', which its file names in 'abilityLogic'");
            return;
        }
        var logic = combatTeam.SpawnCombatLogic(combatLogic, visuals: null, BindTexts);
        var wrapper = combatSystem.CombatTurnManager.BoutControlService.GenerateBoutResponseWrapper();
        ability = segHelper.CreateQueueSegment(logic, wrapper, queueSegmentExtras: null, concurrently: false);
        abilityProcessor.AddAbility(ability);
        meter.SetValue(0);
        OnAbiltiyActivated?.Invoke();
    }

    /// <summary>Binds the texts for announcements and status icons of the technique's logic.</summary>
    void BindTexts(Container container)
    {
        string name = equipment.GetNameLocalizationIdForTier(combatTorkInstance.Progress.StarTier.Current);
        container.Bind<AbilityDescription>().ToInstance(new(locHelper.GetLocalizedString(name, "content")));
        if (StatusEffectTooltipConfig.Create(tooltipPool, title: null, combatTorkInstance.Representation.LocalizedDescription) is { } tooltip)
            container.Bind<StatusEffectTooltipConfig>().ToInstance(tooltip);
    }

    public sealed class Factory(Instantiator instantiator, Meter.Factory meters)
    {
        public CombatTechnique Create(VellAbilityScriptable equipment, CombatTorkInstance combatTorkInstance)
        {
            int charge = equipment.GetChargeAmountForTier(combatTorkInstance.Progress.StarTier.Current);
            // A technique that costs nothing is ready after any match of its colour.
            var meter = meters.Create(Math.Max(1, charge), minimumValue: 0, canOvercharge: false);
            meter.SetValue(0);
            return instantiator.Create<CombatTechnique>(equipment, combatTorkInstance, meter);
        }
    }
}
