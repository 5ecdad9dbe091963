namespace Vell.Game.Model;

/// <summary>The description of an alien to create.</summary>
public interface IAlienTemplate
{
    IAlienBase AlienBase { get; }
    int StarTier { get; }
    int Level { get; }

    /// <summary>The index of the alien's form, as text: "0" or "1".</summary>
    string ArchetypeId { get; }
}
