/*
 * Builds an alien for the arena in a fixed order: the injected object, the recipe's data and the
 * bags, the meters, the techniques, and finally a hidden model. Initialize fills the dictionary
 * that GetMeter and StaminaCount read, so it runs once per alien. From then on, meter changes and
 * moves reach the listeners of ValuesChanged through AnnounceChanges.
 */
namespace Vell.Arena;

public sealed partial class CombatTorkInstance
{
    /// <summary>How many charges of stamina an alien has when it enters the fight.</summary>
    public const int FullStamina = 3;

    /// <summary>The full value of a meter. For stamina, this is one charge.</summary>
    const int StaminaCharge = 100, Stability = 100;

    void Initialize(Meter.Factory meters)
    {
        combatTorkMeters.Add(CombatTorkMeterType.Burst, meters.Create(Stats.GetStat(AlienStatType.Health).TotalStatValue, minimumValue: 0, canOvercharge: false));
        // A minimum of 100 counts as one charge, so RefillStamina adds two more and ends at a
        // minimum of 300. That exceeds the whole value of 100, hence the overcharge.
        combatTorkMeters.Add(CombatTorkMeterType.Stamina, meters.Create(StaminaCharge, minimumValue: StaminaCharge, canOvercharge: true));
        combatTorkMeters.Add(CombatTorkMeterType.Stability, meters.Create(Stability, minimumValue: 0, canOvercharge: false));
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
        /// <summary>The alien stays hidden until <see cref="DisplayLiveInstance"/> is called.</summary>
        public CombatTorkInstance Create(AlienInstanceRecipe recipe, StatBag parentStatBag, VisualStatusEffectBag parentVisualBag)
        {
            var tork = instantiator.Create<CombatTorkInstance>();
            (tork.InstanceID, tork.Representation, tork.Progress, tork.Stats) =
                (recipe.InstanceID, recipe.Representation, recipe.Progress, recipe.Stats);
            (tork.StatBag, tork.VisualStatusEffectBag) = (new(parentStatBag), new(parentVisualBag));
            // Needs Stats, which sizes the Burst meter.
            tork.Initialize(meterFactory);

            var alienContainer = container.CreateSubContainer(alienContainer =>
            {
                // Lets whatever this container creates, such as the ability group, have this alien
                // injected.
                alienContainer.Bind<CombatTorkInstance>().ToInstance(tork);
                alienContainer.Bind<CombatTechnique.Factory>().Single();
            });
            tork.CombatAbilityGroup = alienContainer.Instantiator.Create<CombatAbilityGroup>();
            // The alien knows one technique of each colour. Its form decides which one.
            int.TryParse(recipe.Progress.ArchetypeId.Current, out int form);
            // Form 5 among 3 techniques picks index 5 % 3 = 2. An id that isn't a number leaves
            // the form at 0, which picks the first.
            foreach (var techniques in tork.gameConstants.CombatConstantsScriptable.UniversalTechniques.GroupBy(static technique => technique.ChargeColor))
                tork.CombatAbilityGroup.AddEquipment(techniques.ElementAt(form % techniques.Count()));
            tork.SetupLiveInstance();
            tork.HideLiveInstance();
            return tork;
        }
    }
}
