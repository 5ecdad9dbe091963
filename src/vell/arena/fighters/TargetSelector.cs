using Kestra.Vantrel.Util;

namespace Vell.Arena;

/// <summary>Narrows which leaders the selector on the same object targets, but not which aliens.</summary>
public interface ISelectionCondition
{
    /// <summary>Who may be considered at all.</summary>
    DiscernibleList<CombatCharacterInstance> PermissibleCaptureTargets { get; }

    /// <summary>Who of them counts at the moment.</summary>
    DiscernibleList<CombatCharacterInstance> PermissibleActiveTargets { get; }
}

/// <summary>
/// Answers for the logic on its object whom it concerns. It captures who is possible at first and publishes who of them is a target now.
/// Conditions that become stricter are followed at once; what they allow anew counts from the next update on.
/// It comes first on its object: a dispatcher before it that fires as the object wakes finds no targets yet.
/// </summary>
public sealed class TargetSelector : VantrelInitializableBehaviour
{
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

    /// <summary>Otherwise whoever was there at the beginning stays possible.</summary>
    [Authored] public bool RecaptureOnEnable = true;
    [Authored] internal TargetingConditions conditionsForCapture = new() { Alignment = FriendlyState.OtherTork };
    [Authored] internal TargetingConditions conditionsForActiveTargeting = new() { Alignment = FriendlyState.OtherTork };

    [Inject] readonly ICombatTeam combatTeam = null!;
    [Inject] readonly ICharacterControllerTargeter targeter = null!;

    readonly DiscernibleList<CombatCharacterInstance> characterTargets = new();
    readonly DiscernibleList<CombatTorkInstance> torkTargets = new();
    readonly List<CombatCharacterInstance> possibleTargets = [];
    readonly List<ISelectionCondition> selectionConditions = [];
    bool listens;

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
        var captured = selectionConditions.Aggregate(
            FilterCharacterTargets(conditionsForCapture), (left, condition) => left.Intersect(condition.PermissibleCaptureTargets.Current)).ToList();
        possibleTargets.Clear();
        possibleTargets.AddRange(captured);
        if (captured.Count == 0) Snitch.LogWarning($"TargetSelector '{Name}' captured 0 possible targets! This may indicate a logic problem.");
    }

    public void UpdateTargetList()
    {
        var active = selectionConditions.Aggregate(
            FilterCharacterTargets(conditionsForActiveTargeting), (left, condition) => left.Intersect(condition.PermissibleActiveTargets.Current));
        var targets = possibleTargets.Intersect(active).ToList();
        torkTargets.UpdateElements(FilterTorkTargets(conditionsForActiveTargeting).ToList());
        characterTargets.UpdateElements(targets);
    }

    public IEnumerable<CombatCharacterInstance> FilterCharacterTargets(TargetingConditions conditions) =>
        TeamsOf(conditions).SelectMany(static team => team.GetAllCombatCharacters());

    /// <summary>A team between two aliens has none to offer.</summary>
    public IEnumerable<CombatTorkInstance> FilterTorkTargets(TargetingConditions conditions) =>
        TeamsOf(conditions).Select(static team => team.CurrentCombatTorkInstance.Current).OfType<CombatTorkInstance>();

    protected override void Initialized()
    {
        Object.GetAll(selectionConditions);
        foreach (var condition in selectionConditions)
        {
            condition.PermissibleCaptureTargets.OnValueChanged += () =>
            {
                if (listens && possibleTargets.Except(condition.PermissibleCaptureTargets.Current).Any()) RecaptureTargets();
            };
            condition.PermissibleActiveTargets.OnValueChanged += () =>
            {
                if (listens && characterTargets.Current.Except(condition.PermissibleActiveTargets.Current).Any()) UpdateTargetList();
            };
        }
        if (!RecaptureOnEnable) RecaptureTargets();
    }

    protected override void InitializedThenEnabled()
    {
        if (RecaptureOnEnable) RecaptureTargets();
        listens = true;
        UpdateTargetList();
    }

    protected override void Deactivated()
    {
        listens = false;
        characterTargets.UpdateElements((IEnumerable<CombatCharacterInstance>?)null);
        torkTargets.UpdateElements((IEnumerable<CombatTorkInstance>?)null);
    }

    IEnumerable<ICombatTeam> TeamsOf(TargetingConditions conditions)
    {
        if (conditions.Alignment != FriendlyState.OtherTork) yield return combatTeam;
        if (conditions.Alignment != FriendlyState.ThisTork) yield return targeter.TargetTeamFacade.CombatTeam;
    }
}
