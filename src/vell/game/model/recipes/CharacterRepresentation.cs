/*
 * Keeps a hero's base data together with its name and description, which Localize looks up once,
 * in the language of that moment. Unlike an alien, a hero gets no title here, so there is no
 * placeholder to fill in.
 */
using Vell.Framework.Localization;

namespace Vell.Game.Model;

public interface ICharacterRepresentation
{
    string LocalizedName { get; }
    string LocalizedDescription { get; }
    ICharacterBase CharacterBase { get; }
}

/// <summary>A hero with its texts in the player's language.</summary>
public sealed class CharacterRepresentation(string localizedName, string localizedDescription, ICharacterBase characterBase)
    : ICharacterRepresentation
{
    public string LocalizedName => localizedName;
    public string LocalizedDescription => localizedDescription;
    public ICharacterBase CharacterBase => characterBase;

    internal static CharacterRepresentation Localize(LocalizationHelper texts, ICharacterBase characterBase) =>
        new(texts.GetName(characterBase), texts.GetDescription(characterBase), characterBase);
}
