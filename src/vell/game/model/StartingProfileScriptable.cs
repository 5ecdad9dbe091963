namespace Vell.Game.Model;

/// <summary>The heroes, aliens and currencies that a new player starts with.</summary>
public sealed class StartingProfileScriptable : Asset
{
    [Authored] internal List<CharacterBaseTierLevel> characters = [];
    [Authored] internal List<AlienTemplateSerializable> torkLoadout = [];
    [Authored] public int BasicCurrency { get; init; }
    [Authored] public int PremiumCurrency { get; init; }

    public List<ICharacterBaseTierLevel> Characters => [.. characters];
    public List<AlienTemplateSerializable> AlienLoadout => [.. torkLoadout];
}
