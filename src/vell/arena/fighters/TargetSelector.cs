using Kestra.Vantrel.Util;

namespace Vell.Arena;

/// <summary>Restricts which heroes the selector on the same object targets, but not which aliens.</summary>
public interface ISelectionCondition
{
    /// <summary>The heroes who can become targets at all.</summary>
    DiscernibleList<CombatCharacterInstance> PermissibleCaptureTargets { get; }

    /// <summary>The heroes who are targets at the moment.</summary>
    DiscernibleList<CombatCharacterInstance> PermissibleActiveTargets { get; }
}

/// <summary>
/// Finds the targets for the logic on its object. It first captures all possible targets, and then publishes which of them are targets now.
/// A condition that becomes stricter has an effect at once; targets that it newly allows are included from the next update on.
/// This has to be the first component on its object: a dispatcher before it that fires on activation would find no targets yet.
/// </summary>
public sealed class TargetSelector : VantrelInitializableBehaviour
{
    /// <summary>The team that the targets belong to: the one that owns the logic, its opponent, or both.</summary>
    public enum FriendlyState
    {
        ThisTork,
        OtherTork,
        Either,
    }

    public struct TargetingConditions
    {
        public FriendlyState Alignment;
    }

    /// <summary>Whether to capture the possible targets whenever the object is enabled, instead of only once.</summary>
    [Authored] public bool RecaptureOnEnable = true;
    [Authored] internal TargetingConditions conditionsForCapture = new() { Alignment = FriendlyState.OtherTork };
    [Authored] internal TargetingConditions conditionsForActiveTargeting = new() { Alignment = FriendlyState.OtherTork };

    [Inject] readonly ICombatTeam combatTeam = null!;
    [Inject] readonly ICharacterControllerTargeter targeter = null!;

    readonly DiscernibleList<CombatCharacterInstance> characterTargets = new();
    readonly DiscernibleList<CombatTorkInstance> torkTargets = new();
    readonly List<CombatCharacterInstance> possibleTargets = [];
    readonly List<ISelectionCondition> selectionConditions = [];
    bool isListening;

    public DiscernibleList<CombatCharacterInstance> CurrentValidCharacterTargets
    {
        get
        {
            Initialize();
            return characterTargets;
        }
    }

    public DiscernibleList<CombatTorkInstance> CurrentValidTorkTargets
    {
        get
        {
            Initialize();
            return torkTargets;
        }
    }

    public void RecaptureTargets()
    {
        var capturedTargets = selectionConditions.Aggregate(
            FilterCharacterTargets(conditionsForCapture), (remaining, condition) => remaining.Intersect(condition.PermissibleCaptureTargets.Current)).ToList();
        possibleTargets.Clear();
        possibleTargets.AddRange(capturedTargets);
        if (capturedTargets.Count == 0) Snitch.LogWarning($"TargetSelector '{Name}' captured 0 possible targets! This may indicate a logic problem.");
    }

    public void UpdateTargetList()
    {
        var activeTargets = selectionConditions.Aggregate(
            FilterCharacterTargets(conditionsForActiveTargeting), (remaining, condition) => remaining.Intersect(condition.PermissibleActiveTargets.Current));
        var targets = possibleTargets.Intersect(activeTargets).ToList();
        torkTargets.UpdateElements(FilterTorkTargets(conditionsForActiveTargeting).ToList());
        characterTargets.UpdateElements(targets);
    }

    public IEnumerable<CombatCharacterInstance> FilterCharacterTargets(TargetingConditions conditions) =>
        TeamsOf(conditions).SelectMany(static team => team.GetAllCombatCharacters());

    /// <summary>A team that is between two aliens has no target.</summary>
    public IEnumerable<CombatTorkInstance> FilterTorkTargets(TargetingConditions conditions) =>
        TeamsOf(conditions).Select(static team => team.CurrentCombatTorkInstance.Current).OfType<CombatTorkInstance>();

    protected override void Initialized()
    {
        Object.GetAll(selectionConditions);
        foreach (var condition in selectionConditions)
        {
            condition.PermissibleCaptureTargets.OnValueChanged += () =>
            {
                if (isListening && possibleTargets.Except(condition.PermissibleCaptureTargets.Current).Any()) RecaptureTargets();
            };
            condition.PermissibleActiveTargets.OnValueChanged += () =>
            {
                if (isListening && characterTargets.Current.Except(condition.PermissibleActiveTargets.Current).Any()) UpdateTargetList();
            };
        }
        if (!RecaptureOnEnable) RecaptureTargets();
    }

    protected override void InitializedThenEnabled()
    {
        if (RecaptureOnEnable) RecaptureTargets();
        isListening = true;
        UpdateTargetList();
    }

    protected override void Deactivated()
    {
        isListening = false;
        characterTargets.UpdateElements((IEnumerable<CombatCharacterInstance>?)null);
        torkTargets.UpdateElements((IEnumerable<CombatTorkInstance>?)null);
    }

    IEnumerable<ICombatTeam> TeamsOf(TargetingConditions conditions)
    {
        if (conditions.Alignment != FriendlyState.OtherTork) yield return combatTeam;
        if (conditions.Alignment != FriendlyState.ThisTork) yield return targeter.TargetTeamFacade.CombatTeam;
    }
}
