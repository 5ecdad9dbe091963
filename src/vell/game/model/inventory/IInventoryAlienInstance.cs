namespace Vell.Game.Model;

/// <summary>An alien that the player owns.</summary>
public interface IInventoryAlienInstance
{
    IAlienRepresentation Representation { get; }
    IAlienProgress Progress { get; }
    IInventoryItemInformation ItemInformation { get; }
    IAlienInformation AlienInformation { get; }
}

/// <summary>Says to which hero an alien belongs.</summary>
public interface IAlienInformation
{
    /// <summary>The instance id of the hero that the alien belongs to. Always empty at present: aliens belong to the team.</summary>
    string Owner { get; }
}
