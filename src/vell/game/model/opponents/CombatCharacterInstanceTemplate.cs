namespace Vell.Game.Model;

/// <summary>A copy of a team from content files, whose aliens may be changed.</summary>
public sealed class CombatCharacterInstanceTemplate(CombatCharacterInstanceTemplateScriptable template) : ICombatInstanceTemplate
{
    public ICharacterBaseTierLevel Character { get; set; } = template.Character;
    public IAIProfile[] AIProfiles { get; set; } = template.AIProfiles;
    public AiSwapInfo AiSwapInfo { get; set; } = template.AiSwapInfo;
    public List<IAlienTemplate> AlienLoadoutTemplates { get; set; } = template.AlienLoadoutTemplates;
    public ICharacterBase? CharacterBase { get; set; } = template.CharacterBase;
}
