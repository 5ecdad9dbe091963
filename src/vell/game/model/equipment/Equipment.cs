namespace Vell.Game.Model;

public interface IEquipment
{
    TemplateObjectResource EquipmentLogic { get; }
    Sprite? QueueVisual { get; }
}

/// <summary>The logic of a piece of equipment in battle, and when it may be used.</summary>
public sealed class Equipment : Asset, IEquipment
{
    [Authored] public TemplateObjectResource EquipmentLogic { get; init; } = new();
    [Authored] internal TileColor chargeColor;
    [Authored] public Sprite? QueueVisual { get; init; }
    [Authored] internal EquipmentUsage equipmentUsage = new();

    public List<IBoardEquipment> GetBoardEquipments() => EquipmentLogic.LoadResource()?.GetAllInChildren<IBoardEquipment>() ?? [];
}
