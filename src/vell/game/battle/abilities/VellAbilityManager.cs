using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;
using Vell.Game.BattleUi;
using Vell.Game.WorldMap;

namespace Vell.Game.Battle;

/// <summary>
/// Knows the abilities of every alien in the battle, charges those of the player, and sees to it that each side uses one after the other.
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

    /// <summary>An ability was accepted; it may still have to wait for its turn.</summary>
    public event AbilityUse OnAbilityUse = (_, _, _) => { };

    /// <summary>Its turn has come.</summary>
    public event Action<VellAbility>? OnAbilityStart;
    public event Action<string>? OnAbilityCompleted;

    /// <summary>The doors of the player's abilities, in their order.</summary>
    [Authored] public List<AbilityBarUI> AbilityUIs = [];
    [Authored] public VellAlienSwapUI? SwapUI;

    public IDiscernibleValue<int> LeftIndex => Ready().leftIndex;

    /// <summary>Those of the player's active alien.</summary>
    public IReadOnlyList<Meter> AbilityMeters => Ready().abilityMeters.ElementAtOrDefault(leftIndex.Current) ?? [];

    /// <summary>May hold more than it needs to be full.</summary>
    public Meter SwapMeter => Ready().swapMeter;

    /// <summary>Examples of what the enemy's active alien can do; they never run.</summary>
    public IReadOnlyList<VellAbility> CurrentRightAbilities => Ready().right.Examples.ElementAtOrDefault(rightIndex.Current) ?? [];

    /// <summary>While true, buffs do not expire.</summary>
    public bool UseInfiniteAbilityDuration => onTransformAbilityDurationOverrideLenses.AnyLensesExist();

    /// <summary>Makes an alien the side's active one, as far as its abilities go.</summary>
    public void SetupAbilitiesForSide(Side side, int index)
    {
        Initialize();
        if (side == Side.Right) rightIndex.UpdateValue(index);
        if (side != Side.Left) return;
        leftIndex.UpdateValue(index);
        ShowAbilities();
    }

    /// <summary>Doors come in the order of the abilities.</summary>
    public void AddDoor(AbilityBarUI door)
    {
        Initialize();
        AbilityUIs.Add(door);
        if (left.Assets.Count > 0) ShowAbilities();
    }

    public void ActivateAbility(Side side, int abilityIndex)
    {
        var (own, alien) = Active(side);
        if (alien >= own.Assets.Count || abilityIndex >= own.Assets[alien].Count) return;
        World.Notify(OnAbilityUse, (side, alien, abilityIndex), static (listener, use) => listener(use.side, use.alien, use.abilityIndex));
        if (!gameSettings.AbilitiesWillQueue && own.Running.IsAlive()) own.Running.Interrupt();

        var ability = Create(own, alien, own.Assets[alien][abilityIndex]);
        if (own.Running.IsAlive()) own.Queue.Enqueue(ability);
        else Run(own, ability);
    }

    /// <summary>What the side's active alien does when it enters; it waits for nothing.</summary>
    public void ActivateOnTransformAbility(Side side)
    {
        if (onTransformAbilityDisableLenses.AnyLensesExist()) return;
        var (own, alien) = Active(side);
        if (own.TransformAbilities.ElementAtOrDefault(alien) is not { } asset) return;
        var ability = own.BattleCry = Create(own, alien, asset);
        ability.RunAbility(CompletionOf(own, ability, ability.Name));
    }

    /// <summary>What waits never starts.</summary>
    public void StopQueueForAll()
    {
        Initialize();
        foreach (var side in (SideAbilities[])[left, right])
            while (side.Queue.TryDequeue(out var waiting)) waiting.Stop();
    }

    public void StopAbilityForSide(Side side)
    {
        var own = AbilitiesOf(side);
        if (own.BattleCry.IsAlive()) own.BattleCry.Stop();
        if (own.Running.IsAlive()) own.Running.Interrupt();
    }

    /// <summary>Whether the player has used that ability of the active alien, and it waits for its turn.</summary>
    public bool IsWaiting(int abilityIndex)
    {
        var (own, alien) = Active(Side.Left);
        if (own.Queue.Count == 0 || own.Assets.ElementAtOrDefault(alien)?.ElementAtOrDefault(abilityIndex) is not { } asset) return false;
        foreach (var waiting in own.Queue)
            if (waiting.Id == asset.AssetName) return true;
        return false;
    }

    public int CurrentQueueLengthForSide(Side side) => AbilitiesOf(side).Queue.Count;
    public bool IsSideDoingAbility(Side side) => AbilitiesOf(side).Running.IsAlive();

    public Lens RequestOnTransformAbilityDisable() => onTransformAbilityDisableLenses.CreateLens();
    public Lens RequestOnTransformAbilityDurationOverride() => onTransformAbilityDurationOverrideLenses.CreateLens();

    protected override void Initialized()
    {
        swapMeter = factoryMeter.Create(gameSettings.RelicCharage, 0, canOvercharge: true);
        swapMeter.SetValue(0);
        left = SetUp(Side.Left, encounterInstance.LeftTeam);
        right = SetUp(Side.Right, encounterInstance.RightTeam);
        foreach (var abilities in left.Examples) abilityMeters.Add(abilities.ConvertAll(CreateMeter));
        if (left.Assets.Count > 0) SetupAbilitiesForSide(Side.Left, 0);
    }

    void ShowAbilities()
    {
        var assets = left.Assets[leftIndex.Current];
        for (int door = 0; door < assets.Count && door < AbilityUIs.Count; door++)
            if (assets[door].Visual is { } icon) AbilityUIs[door].Setup(icon);
    }

    SideAbilities SetUp(Side side, EncounterTeam team)
    {
        var own = new SideAbilities(side, team);
        for (int alien = 0; alien < team.Aliens.Count; alien++)
        {
            var (alienBase, progress) = (team.Aliens[alien].Representation.AlienBase, team.Aliens[alien].Progress);
            string archetype = progress.ArchetypeId.Current!;
            // The enemy may always use everything.
            own.Assets.Add(alienBase.GetAbilitiesForTier(progress.StarTier.Current, archetype, ignoreTierLock: side == Side.Right));
            own.Examples.Add(own.Assets[alien].ConvertAll(asset => Create(own, alien, asset)));
            own.TransformAbilities.Add(alienBase.GetTransformationAbilityForTier(archetype));
        }
        return own;
    }

    Meter CreateMeter(VellAbility ability)
    {
        var meter = factoryMeter.Create(ability.ChargeAmount, 0, canOvercharge: false);
        meter.SetValue(0);
        meter.OnMeterAdded += _ =>
        {
            if (meter.PercentageValue.Current >= 1) matchSoundManager.GaugeFilled();
        };
        return meter;
    }

    VellAbility Create(SideAbilities own, int alien, VellAbilityScriptable asset)
    {
        var recipe = own.Team.Aliens[alien];
        var ability = factoryAbility.Create(asset, recipe, own.Side, recipe.Progress.StarTier.Current);
        ability.Number = own.Assets[alien].IndexOf(asset);
        return ability;
    }

    void Run(SideAbilities own, VellAbility ability)
    {
        // It may end within this call, and then the next one starts.
        own.Running = ability;
        World.Notify(OnAbilityStart, ability);
        ability.RunAbility(CompletionOf(own, ability, ability.Id));
    }

    Deferred CompletionOf(SideAbilities own, VellAbility ability, string abilityId)
    {
        var completion = new Deferred();
        completion.Done(() => AbilityEnded(abilityId, ability, own));
        return completion;
    }

    void AbilityEnded(string abilityId, VellAbility ended, SideAbilities own)
    {
        World.Notify(OnAbilityCompleted, abilityId, static (listener, id) => listener(id));
        // What an alien does when it enters goes on beside the others. Its end must not send the fighter into two attacks at once.
        if (own.Running != ended && own.Running.IsAlive()) return;
        own.Running = null;
        if (own.Queue.TryDequeue(out var next)) Run(own, next);
    }

    (SideAbilities Own, int Alien) Active(Side side) => (AbilitiesOf(side), (side == Side.Left ? leftIndex : rightIndex).Current);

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

    /// <summary>Others may use it before its first frame.</summary>
    VellAbilityManager Ready()
    {
        Initialize();
        return this;
    }

    /// <summary>Lists with one entry for each alien of the team.</summary>
    sealed class SideAbilities(Side side, EncounterTeam team)
    {
        public readonly Side Side = side;
        public readonly EncounterTeam Team = team;
        public readonly List<List<VellAbilityScriptable>> Assets = [];

        /// <summary>Made once, to be looked at.</summary>
        public readonly List<List<VellAbility>> Examples = [];
        public readonly List<VellAbilityScriptable?> TransformAbilities = [];
        public readonly Queue<VellAbility> Queue = new();
        public VellAbility? Running;

        /// <summary>The last one.</summary>
        public VellAbility? BattleCry;
    }
}
