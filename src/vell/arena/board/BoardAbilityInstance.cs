using Kestra.Vantrel.Util;
using Vell.Game.Battle;

namespace Vell.Arena;

/// <summary>An ability of a piece of equipment: it puts a tile on the board, which is paid for with power of its colour.</summary>
public sealed class BoardAbilityInstance(IBoardEquipment boardAbility, CombatEquipmentInstance combatEquipmentInstance, Sprite? icon)
{
    /// <summary>A tile that has been paid for.</summary>
    public readonly record struct BoardEquipmentInfo(VellTileData? tileToSpawn, CombatEquipmentInstance combatEquipmentInstance);

    readonly DiscernibleStruct<int> _discerniblePower = new();

    public TileColor Colour { get; } = boardAbility.Colour;
    public int Cost { get; } = boardAbility.Cost;
    public VellTileData? TileToSpawn { get; } = boardAbility.TileToSpawn;
    public Sprite? AbilityIcon => icon;
    public IDiscernibleValue<int> DiscerniblePower => _discerniblePower;
    public int CurrentPower => _discerniblePower.Current;

    public void AddPower(int power) => _discerniblePower.UpdateValue(CurrentPower + power);

    /// <summary>Pays for the tile and keeps the remaining power. Returns null if there isn't enough power.</summary>
    public BoardEquipmentInfo? TryBuyGRBTileData()
    {
        if (CurrentPower < Cost) return null;
        AddPower(-Cost);
        return new(TileToSpawn, combatEquipmentInstance);
    }

    public sealed class Factory
    {
        public BoardAbilityInstance Create(
            CombatAbilityPowerMessenger powerMessenger, IBoardEquipment boardEquipment, CombatEquipmentInstance combatEquipmentInstance,
            Sprite? icon)
        {
            var ability = new BoardAbilityInstance(boardEquipment, combatEquipmentInstance, icon);
            powerMessenger.OnReceivePower += (chargeColor, power) =>
            {
                if (chargeColor == ability.Colour) ability.AddPower(power);
            };
            return ability;
        }
    }
}
