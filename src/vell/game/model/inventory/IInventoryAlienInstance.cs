namespace Vell.Game.Model;

/// <summary>An alien that the player owns.</summary>
public interface IInventoryAlienInstance
{
    IAlienRepresentation Representation { get; }
    IAlienProgress Progress { get; }
    IInventoryItemInformation ItemInformation { get; }
    IAlienInformation AlienInformation { get; }
}

public interface IAlienInformation
{
    /// <summary>The instance id of the hero that the alien belongs to. Empty if there is none.</summary>
    string Owner { get; }
}
