namespace Vell.Game.Model;

public interface IEquipment
{
    TemplateObjectResource EquipmentLogic { get; }
    Sprite? QueueVisual { get; }
}

/// <summary>Arena only: what a weapon or a boost does in a fight. The weapon or boost itself is an <see cref="IEquipmentBase"/>.</summary>
public sealed class Equipment : Asset, IEquipment
{
    [Authored] public TemplateObjectResource EquipmentLogic { get; init; } = new();
    [Authored] internal TileColor chargeColor;
    [Authored] public Sprite? QueueVisual { get; init; }
    [Authored] internal EquipmentUsage equipmentUsage = new();

    public List<IBoardEquipment> GetBoardEquipments() => EquipmentLogic.LoadResource()?.GetAllInChildren<IBoardEquipment>() ?? [];
}
