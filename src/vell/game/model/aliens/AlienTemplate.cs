namespace Vell.Game.Model;

/// <summary>An alien to create whose values are calculated by the game. <see cref="AlienTemplateSerializable"/> is one from a content file.</summary>
public sealed class AlienTemplate(IAlienBase alienBase, int starTier, int level, string archetypeId) : IAlienTemplate
{
    public IAlienBase AlienBase => alienBase;
    public int StarTier => starTier;
    public int Level => level;
    public string ArchetypeId => archetypeId;
}
