namespace Vell.Game.Model;

/// <summary>A pool of opponents to choose from.</summary>
public sealed class CombatCharacterInstancePoolScriptable : Asset
{
    [Authored] internal List<CombatCharacterInstanceTemplateScriptable> characters = [];

    public List<ICombatInstanceTemplate> CharacterTemplates => [.. characters];
}
