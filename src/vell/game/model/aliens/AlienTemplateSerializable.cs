using System.Globalization;

namespace Vell.Game.Model;

/// <summary>An alien to give to the player or to fight, as it is written in content files.</summary>
public sealed class AlienTemplateSerializable(AlienBaseScriptable alienBase, int starTier, int level, int archetypeId) : IAlienTemplate
{
    [Authored] AlienBaseScriptable _alienBase = alienBase;
    [Authored] int _starTier = starTier;
    [Authored] int _level = level;
    [Authored] int _archetypeId = archetypeId;

    AlienTemplateSerializable() : this(alienBase: null!, starTier: 1, level: 1, archetypeId: 0) { }

    public IAlienBase AlienBase => _alienBase;
    public int StarTier => _starTier;
    public int Level => _level;
    public string ArchetypeId => _archetypeId.ToString(CultureInfo.InvariantCulture);
}
