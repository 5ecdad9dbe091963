namespace Vell.Game.Model;

public sealed class AlienTemplate(IAlienBase alienBase, int starTier, int level, string archetypeId) : IAlienTemplate
{
    public IAlienBase AlienBase => alienBase;
    public int StarTier => starTier;
    public int Level => level;
    public string ArchetypeId => archetypeId;
}
