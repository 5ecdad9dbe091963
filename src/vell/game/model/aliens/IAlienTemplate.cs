namespace Vell.Game.Model;

/// <summary>The description of an alien to create.</summary>
public interface IAlienTemplate
{
    IAlienBase AlienBase { get; }
    int StarTier { get; }
    int Level { get; }
    string ArchetypeId { get; }
}
