namespace Vell.Game.Model;

/// <summary>The description of a hero to create. Mind the order: the level comes before the star tier.</summary>
public sealed class CharacterTemplate(ICharacterBase characterBase, int level, int starTier)
{
    public ICharacterBase characterBase = characterBase;
    public int level = level;
    public int starTier = starTier;
}
