namespace Vell.Game.Model;

/// <summary>A hero to give to the player. Mind the order: the level comes before the star tier.</summary>
public sealed class CharacterTemplate(ICharacterBase characterBase, int level, int starTier)
{
    public ICharacterBase characterBase = characterBase;
    public int level = level;
    public int starTier = starTier;
}
