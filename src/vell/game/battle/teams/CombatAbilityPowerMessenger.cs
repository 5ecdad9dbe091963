using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Battle;

/// <summary>Passes the power of matched tiles on to a team's abilities of the same colour, unless a lens disables that.</summary>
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
