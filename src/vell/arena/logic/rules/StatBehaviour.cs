using Kestra.Vantrel.Util.Lenses;

namespace Vell.Arena;

/// <summary>Modifies a stat while it is enabled. The modifier stays with the alien that fights at that moment, even if another one replaces it.</summary>
public abstract class StatBehaviour<T> : Component where T : struct
{
    [Inject] readonly CombatSystem CombatSystem = null!;

    // Null in an encounter's own logic, which belongs to no team. It can still change a stat for the whole fight.
    [InjectOptional] readonly ICombatTeam? combatTeam;
    [InjectOptional] readonly ICharacterControllerTargeter? targeter;

    [Authored] public StatBagType target;

    MutableLens<T>? modifier;

    protected abstract T Value { get; }

    /// <summary>The vault that <see cref="Value"/> depends on, if any.</summary>
    protected virtual CVXPointVault? Points => null;

    protected StatBag RelevantStatBag => target.OwnerFor(combatTeam, CombatSystem, targeter).StatBag;

    public abstract Stat<T, T> GetRelevantStat();

    protected override void Activated()
    {
        modifier = GetRelevantStat().RequestModifier(Value);
        if (Points is { } points) points.PointVault.TotalCount.OnValueChanged += UpdateModifier;
    }

    protected override void Deactivated()
    {
        if (Points is { } points) points.PointVault.TotalCount.OnValueChanged -= UpdateModifier;
        LensUtilities.FlushLens(ref modifier);
    }

    void UpdateModifier() => modifier?.SetData(Value);
}
