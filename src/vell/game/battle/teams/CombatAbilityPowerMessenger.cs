using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Battle;

/// <summary>Tells a team's abilities how much power of a colour they receive, unless somebody holds it back.</summary>
public sealed class CombatAbilityPowerMessenger
{
    readonly LensManager<Lens> disablePowerLenses = new();

    public event Action<TileColor, int> OnReceivePower = (_, _) => { };

    public void PowerUp(TileColor chargeColor, int power)
    {
        if (!disablePowerLenses.AnyLensesExist()) OnReceivePower(chargeColor, power);
    }

    public Lens RequestDisablePowerLens() => disablePowerLenses.CreateLens();
}
