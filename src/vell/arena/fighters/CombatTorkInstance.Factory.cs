namespace Vell.Arena;

public sealed partial class CombatTorkInstance
{
    /// <summary>With how many charges of stamina an alien enters the fight.</summary>
    public const int FullStamina = 3;

    const int StaminaCharge = 100, Stability = 100;

    void Initialize(Meter.Factory meters)
    {
        combatTorkMeters.Add(CombatTorkMeterType.Burst, meters.Create(Stats.GetStat(AlienStatType.Health).TotalStatValue, 0, canOvercharge: false));
        combatTorkMeters.Add(CombatTorkMeterType.Stamina, meters.Create(StaminaCharge, StaminaCharge, canOvercharge: true));
        combatTorkMeters.Add(CombatTorkMeterType.Stability, meters.Create(Stability, 0, canOvercharge: false));
        RefillStamina();

        foreach (var meter in combatTorkMeters.Values)
        {
            meter.OnMeterAdded += _ => AnnounceChanges();
            meter.OnMeterRemoved += _ => AnnounceChanges();
        }
        distanceFromCenter.OnValueChanged += AnnounceChanges;
    }

    public sealed class Factory(Instantiator instantiator, Meter.Factory meterFactory, Container container)
    {
        /// <summary>Nobody sees it before <see cref="DisplayLiveInstance"/>.</summary>
        public CombatTorkInstance Create(AlienInstanceRecipe recipe, StatBag parentStatBag, VisualStatusEffectBag parentVisualBag)
        {
            var tork = instantiator.Create<CombatTorkInstance>();
            (tork.InstanceID, tork.Representation, tork.Progress, tork.Stats) =
                (recipe.InstanceID, recipe.Representation, recipe.Progress, recipe.Stats);
            (tork.StatBag, tork.VisualStatusEffectBag) = (new(parentStatBag), new(parentVisualBag));
            tork.Initialize(meterFactory);

            var own = container.CreateSubContainer(own =>
            {
                own.Bind<CombatTorkInstance>().ToInstance(tork);
                own.Bind<CombatTechnique.Factory>().Single();
            });
            tork.CombatAbilityGroup = own.Instantiator.Create<CombatAbilityGroup>();
            // Of each colour the alien knows one: its form says which.
            int.TryParse(recipe.Progress.ArchetypeId.Current, out int form);
            foreach (var kin in tork.gameConstants.CombatConstantsScriptable.UniversalTechniques.GroupBy(static technique => technique.ChargeColor))
                tork.CombatAbilityGroup.AddEquipment(kin.ElementAt(form % kin.Count()));
            tork.SetupLiveInstance();
            tork.HideLiveInstance();
            return tork;
        }
    }
}
