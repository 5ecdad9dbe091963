using Kestra.Vantrel.Util.Lenses;

namespace Vell.Arena;

/// <summary>Modifies a stat while it is enabled. Who fights at that moment keeps the modifier when another alien steps in.</summary>
public abstract class StatBehaviour<T> : Component where T : struct
{
    [Inject] readonly ICombatTeam combatTeam = null!;
    [Inject] readonly CombatSystem CombatSystem = null!;
    [Inject] readonly ICharacterControllerTargeter targeter = null!;

    [Authored] public StatBagType target;

    MutableLens<T>? modifier;

    protected abstract T Value { get; }

    /// <summary>The points that <see cref="Value"/> depends on, if any.</summary>
    protected virtual CVXPointVault? Points => null;

    protected StatBag RelevantStatBag => target.OwnerFor(combatTeam, CombatSystem, targeter).StatBag;

    public abstract Stat<T, T> GetRelevantStat();

    protected override void Activated()
    {
        modifier = GetRelevantStat().RequestModifier(Value);
        if (Points is { } points) points.PointVault.TotalCount.OnValueChanged += Follow;
    }

    protected override void Deactivated()
    {
        if (Points is { } points) points.PointVault.TotalCount.OnValueChanged -= Follow;
        LensUtilities.FlushLens(ref modifier);
    }

    void Follow() => modifier?.SetData(Value);
}
