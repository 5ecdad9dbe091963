namespace Vell.Legacy.Arena;

/// <summary>An alien in the arena.</summary>
public sealed class CombatTorkInstance
{
    public event Action<TileColor, int>? OnPowerAbilities;

    /// <summary>Charges its abilities of that colour.</summary>
    public void PowerAbilities(TileColor chargeColor, int amount) => OnPowerAbilities?.Invoke(chargeColor, amount);
}
