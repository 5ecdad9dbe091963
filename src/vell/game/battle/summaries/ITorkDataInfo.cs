namespace Vell.Game.Battle;

/// <summary>Identifies a participant, for records that outlive the fight.</summary>
public interface ITorkDataInfo
{
    IAlienRepresentation Representation { get; }
    IAlienProgress Progress { get; }
}

/// <inheritdoc cref="ITorkDataInfo"/>
public interface ICharacterDataInfo
{
    ICharacterRepresentation Representation { get; }
    ICharacterProgress Progress { get; }
}

/// <inheritdoc cref="ITorkDataInfo"/>
public interface IEquipmentInfo
{
    IEquipmentRepresentation? Representation { get; }
    IEquipmentProgress Progress { get; }
}
