namespace Vell.Game.Model;

/// <summary>Opponents to choose from.</summary>
public sealed class CombatCharacterInstancePoolScriptable : Asset
{
    [Authored] internal List<CombatCharacterInstanceTemplateScriptable> characters = [];

    public List<ICombatInstanceTemplate> CharacterTemplates => [.. characters];
}
