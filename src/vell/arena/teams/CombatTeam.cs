/*
 * Holds one side of a fight: its hero, its aliens, the alien that fights now, and the team's own
 * stat and icon bags. Initialized builds these from the EncounterTeam, and members that depend on
 * them call Initialize first, so they can be used before the component has started by itself.
 * SetCurrentCombatTorkInstance swaps the alien and replaces the passives, which wait until both
 * teams have an alien. Combat logic is spawned in a sub-container below one parent object, which
 * lets ClearAllCombatLogic remove it together.
 */
using Kestra.Vantrel.Util;
using Vell.Game.Battle;
using Vell.Game.WorldMap;

namespace Vell.Arena;

/// <summary>A hero and the hero's aliens, one of which fights at a time.</summary>
public sealed class CombatTeam : VantrelInitializableBehaviour, ICombatTeam
{
    [Inject] readonly CombatSystem combatSystem = null!;
    [Inject] readonly TeamType teamType;
    [Inject] readonly CombatCharacterInstance.Factory combatCharacterFactory = null!;
    [Inject] readonly CombatTorkInstance.Factory combatTorkIntanceFactory = null!;
    [Inject] readonly CombatAbilityPowerMessenger powerMessenger = null!;
    [Inject] readonly DefenceSystem defence = null!;
    [Inject] readonly EncounterTeam encounterTeam = null!;
    [Inject] readonly Container diContainer = null!;
    [Inject] readonly ICharacterControllerTargeter targeter = null!;

    readonly DiscernibleClass<CombatCharacterInstance> _discernibleCurrentCombatCharacterInstance = new();
    readonly DiscernibleClass<CombatTorkInstance> currentCombatTorkInstance = new();
    readonly List<CombatTorkInstance> torkInstances = [];
    readonly List<SceneObject> activeTorkPassives = [];
    StatBag teamStatBag = null!;
    VisualStatusEffectBag teamVisualStatusEffectBag = null!;
    Transform combatLogicParent = null!;

    public float Difficulty => encounterTeam.Difficulty;
    public TeamType TeamType => teamType;
    public StatBag StatBag => EnsureInitialized().teamStatBag;
    public VisualStatusEffectBag VisualStatusEffectBag => EnsureInitialized().teamVisualStatusEffectBag;
    public IReadOnlyList<CombatTorkInstance> TorkInstances => EnsureInitialized().torkInstances;
    /// <summary>
    /// Doesn't initialise the team, since the holder exists from construction. Its Current is null
    /// until SetCurrentCombatTorkInstance is called, and CharacterControllerTargeter relies on that
    /// to tell whether an alien is in the ring.
    /// </summary>
    public IDiscernibleValue<CombatTorkInstance> CurrentCombatTorkInstance => currentCombatTorkInstance;
    public IDiscernibleValue<CombatCharacterInstance> DiscernibleCurrentCombatCharacterInstance =>
        EnsureInitialized()._discernibleCurrentCombatCharacterInstance;
    public CombatCharacterInstance? CurrentCombatCharacter => DiscernibleCurrentCombatCharacterInstance.Current;
    public CombatAbilityPowerMessenger? CurrentAbilityPowerSystem => CurrentCombatCharacter?.combatAbilityPowerMessenger;

    public List<CombatCharacterInstance> GetAllCombatCharacters() => CurrentCombatCharacter is { } hero ? [hero] : [];

    public void SetCurrentCombatTorkInstance(CombatTorkInstance tork)
    {
        Initialize();
        // An alien that goes on fighting stays visible.
        if (currentCombatTorkInstance.Current != tork) currentCombatTorkInstance.Current?.HideLiveInstance();
        // Comes before UpdatePassives, which compares the alien with the current value. This
        // change can also make the targeter resolve WhenBothAliensEntered.
        currentCombatTorkInstance.UpdateValue(tork);
        UpdatePassives(tork);
    }

    public SceneObject SpawnCombatLogic(SceneObject template, QueueSegmentVisual? visuals, Action<Container>? install = null)
    {
        var context = CreateCombatLogicContainer(visuals);
        // Runs before the spawn, so that the caller's bindings are there when the logic is
        // injected.
        install?.Invoke(context);
        return context.SpawnLogic(template);
    }

    public Container CreateCombatLogicContainer(QueueSegmentVisual? visuals)
    {
        Initialize();
        return diContainer.CreateSubContainer(container =>
        {
            if (visuals != null) container.Bind<QueueSegmentVisual>().ToInstance(visuals);
            container.Bind<CombatCharacterInstance>().ToInstance(CurrentCombatCharacter!);
            // The instance is fixed here: logic spawned for one alien keeps that alien after the
            // team has changed to another.
            container.Bind<CombatTorkInstance>().ToInstance(currentCombatTorkInstance.Current!);
        }, combatLogicParent);
    }

    public void ClearAllCombatLogic()
    {
        Initialize();
        // Counts down so that the indices stay valid whether or not Destroy detaches a child at
        // once.
        for (int i = combatLogicParent.ChildCount - 1; i >= 0; i--) combatLogicParent[i].Object.Destroy();
        // The passives are spawned below the same parent, so the loop has already destroyed them
        // and only the references are left.
        activeTorkPassives.Clear();
        defence.ClearBank();
    }

    protected override void Initialized()
    {
        combatLogicParent = Object.CreateChild("DisposableCombatLogic").Transform;
        // Both bags take the fight's bag as their parent and are handed to each alien below, so
        // they must be created before the aliens.
        teamStatBag = new(combatSystem.StatBag);
        teamVisualStatusEffectBag = new(combatSystem.GlobalVisualStatusEffectBag);
        // Looks up the alien when the power arrives, so it goes to whichever one fights then and
        // is dropped if there is none.
        powerMessenger.OnReceivePower += (chargeColor, power) => currentCombatTorkInstance.Current?.PowerAbilities(chargeColor, power);

        // Only the first character becomes the hero. With an empty list the current character
        // stays null.
        if (encounterTeam.Characters is [var hero, ..])
            _discernibleCurrentCombatCharacterInstance.UpdateValue(combatCharacterFactory.Create(hero));
        foreach (var recipe in encounterTeam.Aliens)
            torkInstances.Add(combatTorkIntanceFactory.Create(recipe, teamStatBag, teamVisualStatusEffectBag));
    }

    void UpdatePassives(CombatTorkInstance tork)
    {
        for (int i = activeTorkPassives.Count - 1; i >= 0; i--) activeTorkPassives[i].GameplayDestroy();
        activeTorkPassives.Clear();
        targeter.WhenBothAliensEntered.Done(() =>
        {
            // Another alien may have been set while the promise was pending. If A is replaced by B
            // before the opponent enters, both callbacks run later, but only B equals the current
            // alien, so A's passives aren't spawned.
            if (tork == currentCombatTorkInstance.Current) SpawnPassives(tork);
        });
    }

    void SpawnPassives(CombatTorkInstance tork)
    {
        // Passives whose logic resource loads as null are skipped. The others are remembered, so
        // that a change of alien can remove them without touching other combat logic.
        foreach (var passive in tork.Representation.AlienBase.PassiveAbilities)
            if (passive.AbilityLogic.LoadResource() is { } logic) activeTorkPassives.Add(SpawnCombatLogic(logic, visuals: null));
    }

    CombatTeam EnsureInitialized()
    {
        Initialize();
        return this;
    }
}
