namespace Vell.Game.Battle;

/// <summary>Identifies an alien (a "tork") that took part, for records that outlive the fight.</summary>
public interface ITorkDataInfo
{
    IAlienRepresentation Representation { get; }
    IAlienProgress Progress { get; }
}

/// <summary>Identifies a hero that took part, for records that outlive the fight.</summary>
public interface ICharacterDataInfo
{
    ICharacterRepresentation Representation { get; }
    ICharacterProgress Progress { get; }
}

/// <summary>Identifies a piece of equipment that was used, for records that outlive the fight.</summary>
public interface IEquipmentInfo
{
    IEquipmentRepresentation? Representation { get; }
    IEquipmentProgress Progress { get; }
}
