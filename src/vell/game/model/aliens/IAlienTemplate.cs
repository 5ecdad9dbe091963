namespace Vell.Game.Model;

/// <summary>An alien that is still to be made.</summary>
public interface IAlienTemplate
{
    IAlienBase AlienBase { get; }
    int StarTier { get; }
    int Level { get; }
    string ArchetypeId { get; }
}
