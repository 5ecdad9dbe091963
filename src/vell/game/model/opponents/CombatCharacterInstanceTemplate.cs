namespace Vell.Game.Model;

/// <summary>A team of its own, made from an authored one, whose aliens may be changed.</summary>
public sealed class CombatCharacterInstanceTemplate(CombatCharacterInstanceTemplateScriptable template) : ICombatInstanceTemplate
{
    public ICharacterBaseTierLevel Character { get; set; } = template.Character;
    public IAIProfile[] AIProfiles { get; set; } = template.AIProfiles;
    public AiSwapInfo AiSwapInfo { get; set; } = template.AiSwapInfo;
    public List<IAlienTemplate> AlienLoadoutTemplates { get; set; } = template.AlienLoadoutTemplates;
    public ICharacterBase? CharacterBase { get; set; } = template.CharacterBase;
}
