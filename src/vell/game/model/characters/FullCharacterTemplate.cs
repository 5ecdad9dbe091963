/*
 * Pairs an authored hero, with its tier and levels, with a list of aliens that callers receive
 * directly, not as a copy.
 */
namespace Vell.Game.Model;

/// <summary>A hero with its aliens.</summary>
public sealed class FullCharacterTemplate
{
    [Authored] internal CharacterBaseTierLevel characterTemplate = new();
    [Authored] internal List<AlienTemplateSerializable> alienLoadout = [];

    public ICharacterBaseTierLevel CharacterTemplate => characterTemplate;
    public List<AlienTemplateSerializable> AlienTemplateSerializable => alienLoadout;
}
