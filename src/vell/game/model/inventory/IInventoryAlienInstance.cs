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
    /// <summary>The instance id of the hero it belongs to; empty when none.</summary>
    string Owner { get; }
}
