namespace Vell.Game.Model;

/// <summary>A team that the computer plays.</summary>
public interface ICombatInstanceTemplate
{
    ICharacterBaseTierLevel Character { get; }

    /// <summary>How each alien of the team fights. Aliens beyond the end of the list fight like the first one.</summary>
    IAIProfile[] AIProfiles { get; }
    AiSwapInfo AiSwapInfo { get; }
    List<IAlienTemplate> AlienLoadoutTemplates { get; }
    ICharacterBase? CharacterBase { get; }
}
