using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;
using Vell.Game.BattleUi;
using Vell.Game.WorldMap;

namespace Vell.Game.Battle;

/// <summary>
/// Holds the abilities of all aliens in the battle, charges the player's, and makes sure that each side uses one ability at a time.
/// </summary>
public sealed class VellAbilityManager : VantrelInitializableBehaviour
{
    public delegate void AbilityUse(Side side, int alienIndex, int abilityIndex);

    [Inject] readonly VellGameSettings gameSettings = null!;
    [Inject] readonly VellAbility.Factory factoryAbility = null!;
    [Inject] readonly IEncounterInstance encounterInstance = null!;
    [Inject] readonly Meter.Factory factoryMeter = null!;
    [Inject] readonly MatchSoundManager matchSoundManager = null!;

    readonly LensManager<Lens> onTransformAbilityDisableLenses = new(), onTransformAbilityDurationOverrideLenses = new();
    readonly DiscernibleStruct<int> leftIndex = new(), rightIndex = new();
    readonly List<List<Meter>> abilityMeters = [];
    SideAbilities left = null!, right = null!;
    Meter swapMeter = null!;

    /// <summary>Raised when an ability is accepted. It may still have to wait in the queue.</summary>
    public event AbilityUse OnAbilityUse = (_, _, _) => { };

    /// <summary>Raised when an ability starts, after its possible wait in the queue.</summary>
    public event Action<VellAbility>? OnAbilityStart;

    /// <summary>Raised when an ability has ended, with its ID. Abilities that aliens use as they enter are reported by the name of their object.</summary>
    public event Action<string>? OnAbilityCompleted;

    /// <summary>The buttons for the player's abilities, which look like doors, in the order of the abilities.</summary>
    [Authored] public List<AbilityBarUI> AbilityUIs = [];
    [Authored] public VellAlienSwapUI? SwapUI;

    /// <summary>The index of the player's active alien in the team.</summary>
    public IDiscernibleValue<int> LeftIndex => GetInitialized().leftIndex;

    /// <summary>The charge of each ability of the player's active alien.</summary>
    public IReadOnlyList<Meter> AbilityMeters => GetInitialized().abilityMeters.ElementAtOrDefault(leftIndex.Current) ?? [];

    /// <summary>The charge for swapping aliens. It may exceed what a swap needs.</summary>
    public Meter SwapMeter => GetInitialized().swapMeter;

    /// <summary>The abilities of the enemy's active alien. They are samples to read data from, and never run.</summary>
    public IReadOnlyList<VellAbility> CurrentRightAbilities => GetInitialized().right.Samples.ElementAtOrDefault(rightIndex.Current) ?? [];

    /// <summary>While true, buffs don't expire.</summary>
    public bool UseInfiniteAbilityDuration => onTransformAbilityDurationOverrideLenses.AnyLensesExist();

    /// <summary>Switches a side to the abilities of the alien with this index.</summary>
    public void SetupAbilitiesForSide(Side side, int index)
    {
        Initialize();
        if (side == Side.Right) rightIndex.UpdateValue(index);
        if (side != Side.Left) return;
        leftIndex.UpdateValue(index);
        ShowAbilities();
    }

    /// <summary>Must be called in the order of the abilities.</summary>
    public void AddDoor(AbilityBarUI door)
    {
        Initialize();
        AbilityUIs.Add(door);
        if (left.Assets.Count > 0) ShowAbilities();
    }

    public void ActivateAbility(Side side, int abilityIndex)
    {
        var (abilities, alienIndex) = GetActive(side);
        if (alienIndex >= abilities.Assets.Count || abilityIndex >= abilities.Assets[alienIndex].Count) return;
        World.Notify(OnAbilityUse, (side, alienIndex, abilityIndex), static (listener, use) => listener(use.side, use.alienIndex, use.abilityIndex));
        if (!gameSettings.AbilitiesWillQueue && abilities.Running.IsAlive()) abilities.Running.Interrupt();

        var ability = Create(abilities, alienIndex, abilities.Assets[alienIndex][abilityIndex]);
        if (abilities.Running.IsAlive()) abilities.Queue.Enqueue(ability);
        else Run(abilities, ability);
    }

    /// <summary>Starts the ability that the side's active alien uses when it enters. It doesn't wait in the queue.</summary>
    public void ActivateOnTransformAbility(Side side)
    {
        if (onTransformAbilityDisableLenses.AnyLensesExist()) return;
        var (abilities, alienIndex) = GetActive(side);
        if (abilities.TransformAbilities.ElementAtOrDefault(alienIndex) is not { } asset) return;
        var ability = abilities.LatestTransformAbility = Create(abilities, alienIndex, asset);
        // Reports the name of the object, not that of the asset: an AbilityCompletedDispatcher must not react to this ability.
        ability.RunAbility(CreateCompletion(abilities, ability, ability.Name));
    }

    /// <summary>Cancels all abilities that are waiting in the queues.</summary>
    public void StopQueueForAll()
    {
        Initialize();
        foreach (var side in (SideAbilities[])[left, right])
            while (side.Queue.TryDequeue(out var ability)) ability.Stop();
    }

    public void StopAbilityForSide(Side side)
    {
        var abilities = AbilitiesOf(side);
        if (abilities.LatestTransformAbility.IsAlive()) abilities.LatestTransformAbility.Stop();
        if (abilities.Running.IsAlive()) abilities.Running.Interrupt();
    }

    /// <summary>Whether the player has used this ability of the active alien and it is waiting in the queue.</summary>
    public bool IsWaiting(int abilityIndex)
    {
        var (abilities, alienIndex) = GetActive(Side.Left);
        if (abilities.Queue.Count == 0 || abilities.Assets.ElementAtOrDefault(alienIndex)?.ElementAtOrDefault(abilityIndex) is not { } asset) return false;
        foreach (var ability in abilities.Queue)
            if (ability.Id == asset.AssetName) return true;
        return false;
    }

    public int CurrentQueueLengthForSide(Side side) => AbilitiesOf(side).Queue.Count;
    public bool IsSideDoingAbility(Side side) => AbilitiesOf(side).Running.IsAlive();

    /// <summary>Until the returned lens finishes, aliens don't use an ability as they enter.</summary>
    public Lens RequestOnTransformAbilityDisable() => onTransformAbilityDisableLenses.CreateLens();

    /// <summary>Until the returned lens finishes, no buff expires, whichever ability it comes from.</summary>
    public Lens RequestOnTransformAbilityDurationOverride() => onTransformAbilityDurationOverrideLenses.CreateLens();

    protected override void Initialized()
    {
        // RelicCharage is the charge that a swap needs. A new meter is full, but this one must start empty.
        swapMeter = factoryMeter.Create(gameSettings.RelicCharage, minimumValue: 0, canOvercharge: true);
        swapMeter.SetValue(0);
        left = SetUp(Side.Left, encounterInstance.LeftTeam);
        right = SetUp(Side.Right, encounterInstance.RightTeam);
        foreach (var abilities in left.Samples) abilityMeters.Add(abilities.ConvertAll(CreateMeter));
        if (left.Assets.Count > 0) SetupAbilitiesForSide(Side.Left, 0);
    }

    void ShowAbilities()
    {
        var assets = left.Assets[leftIndex.Current];
        for (int i = 0; i < assets.Count && i < AbilityUIs.Count; i++)
            if (assets[i].Visual is { } icon) AbilityUIs[i].Setup(icon);
    }

    SideAbilities SetUp(Side side, EncounterTeam team)
    {
        var abilities = new SideAbilities(side, team);
        for (int alienIndex = 0; alienIndex < team.Aliens.Count; alienIndex++)
        {
            var (alienBase, progress) = (team.Aliens[alienIndex].Representation.AlienBase, team.Aliens[alienIndex].Progress);
            string archetype = progress.ArchetypeId.Current!;
            // The enemy's aliens may use all their abilities, whatever their tier.
            abilities.Assets.Add(alienBase.GetAbilitiesForTier(progress.StarTier.Current, archetype, ignoreTierLock: side == Side.Right));
            abilities.Samples.Add(abilities.Assets[alienIndex].ConvertAll(asset => Create(abilities, alienIndex, asset)));
            abilities.TransformAbilities.Add(alienBase.GetTransformationAbilityForTier(archetype));
        }
        return abilities;
    }

    Meter CreateMeter(VellAbility ability)
    {
        var meter = factoryMeter.Create(ability.ChargeAmount, minimumValue: 0, canOvercharge: false);
        meter.SetValue(0);
        meter.OnMeterAdded += _ =>
        {
            if (meter.PercentageValue.Current >= 1) matchSoundManager.GaugeFilled();
        };
        return meter;
    }

    VellAbility Create(SideAbilities abilities, int alienIndex, VellAbilityScriptable asset)
    {
        var recipe = abilities.Team.Aliens[alienIndex];
        var ability = factoryAbility.Create(asset, recipe, abilities.Side, recipe.Progress.StarTier.Current);
        ability.Number = abilities.Assets[alienIndex].IndexOf(asset);
        return ability;
    }

    void Run(SideAbilities abilities, VellAbility ability)
    {
        // Set before the ability runs: it may end within this call, which starts the next one.
        abilities.Running = ability;
        World.Notify(OnAbilityStart, ability);
        ability.RunAbility(CreateCompletion(abilities, ability, ability.Id));
    }

    Deferred CreateCompletion(SideAbilities abilities, VellAbility ability, string abilityId)
    {
        var completion = new Deferred();
        completion.Done(() => AbilityEnded(abilityId, ability, abilities));
        return completion;
    }

    void AbilityEnded(string abilityId, VellAbility ability, SideAbilities abilities)
    {
        World.Notify(OnAbilityCompleted, abilityId, static (listener, id) => listener(id));
        // A transform ability runs beside the others. Its end must not start the next one as well, or the fighter would make two attacks at once.
        if (abilities.Running != ability && abilities.Running.IsAlive()) return;
        abilities.Running = null;
        if (abilities.Queue.TryDequeue(out var next)) Run(abilities, next);
    }

    (SideAbilities Abilities, int AlienIndex) GetActive(Side side) => (AbilitiesOf(side), (side == Side.Left ? leftIndex : rightIndex).Current);

    SideAbilities AbilitiesOf(Side side)
    {
        Initialize();
        return side switch
        {
            Side.Left => left,
            Side.Right => right,
            _ => throw new ArgumentOutOfRangeException(nameof(side), side, null),
        };
    }

    /// <summary>Initializes the manager if necessary, because other components may use it before its first frame.</summary>
    VellAbilityManager GetInitialized()
    {
        Initialize();
        return this;
    }

    /// <summary>The abilities of one side. Each list has one entry for each alien of the team.</summary>
    sealed class SideAbilities(Side side, EncounterTeam team)
    {
        public readonly Side Side = side;
        public readonly EncounterTeam Team = team;
        public readonly List<List<VellAbilityScriptable>> Assets = [];

        /// <summary>Sample instances of all abilities, to read data from. They never run.</summary>
        public readonly List<List<VellAbility>> Samples = [];

        /// <summary>The abilities that the aliens use when they enter.</summary>
        public readonly List<VellAbilityScriptable?> TransformAbilities = [];
        public readonly Queue<VellAbility> Queue = new();
        public VellAbility? Running;
        public VellAbility? LatestTransformAbility;
    }
}
