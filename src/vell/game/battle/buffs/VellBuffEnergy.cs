using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Battle;

/// <summary>
/// Makes abilities charge faster or slower. The player's meters are changed here, by whole points. The computer has no meters: its AI reads the
/// modification from the fighter.
/// </summary>
public abstract class VellBuffEnergy : VellBuffEffect
{
    [Inject] readonly VellAbilityManager vellAbilityManager = null!;

    [Authored] internal VellStatFormula _amount = new();
    FloatLens? energyModificationLens;

    /// <summary>The points that have accumulated and are not yet applied to the meters.</summary>
    float meterChange;

    /// <summary>1 adds energy, -1 takes it.</summary>
    protected abstract int Direction { get; }

    protected override void Initialized()
    {
        base.Initialized();
        energyModificationLens = Fighter.RequestEnergyModificationLens(Direction * _amount.GetFloat(Stats));
    }

    protected override void Frame()
    {
        if (Fighter.Side != Side.Left) return;
        // A drain has a negative modification, so the product is positive for both directions.
        meterChange += Direction * World.Time.Delta * Fighter.PassiveEnergyModification.Current;
        if (meterChange <= 1) return;
        int points = (int)meterChange;
        meterChange -= points;
        foreach (var meter in vellAbilityManager.AbilityMeters) meter.AddValue(Direction * points);
    }

    protected override void Destroyed() => LensUtilities.FlushLens(ref energyModificationLens);
}
