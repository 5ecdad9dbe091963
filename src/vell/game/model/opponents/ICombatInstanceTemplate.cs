namespace Vell.Game.Model;

/// <summary>A team that the computer plays.</summary>
public interface ICombatInstanceTemplate
{
    ICharacterBaseTierLevel Character { get; }
    IAIProfile[] AIProfiles { get; }
    AiSwapInfo AiSwapInfo { get; }
    List<IAlienTemplate> AlienLoadoutTemplates { get; }
    ICharacterBase? CharacterBase { get; }
}
