/*
 * Keeps an alien's base data together with its name, description and title. Localize looks the
 * texts up once, so an existing instance keeps its strings if the language changes later.
 */
using Vell.Framework.Localization;

namespace Vell.Game.Model;

public interface IAlienRepresentation
{
    string LocalizedName { get; }
    string LocalizedDescription { get; }
    string LocalizedTitle { get; }
    IAlienBase AlienBase { get; }
}

/// <summary>An alien with its texts in the player's language.</summary>
public sealed class AlienRepresentation(string localizedName, string localizedDescription, string localizedTitle, IAlienBase alienBase)
    : IAlienRepresentation
{
    const string NameInTitle = "[#alien]";

    public string LocalizedName => localizedName;
    public string LocalizedDescription => localizedDescription;
    public string LocalizedTitle => localizedTitle;
    public IAlienBase AlienBase => alienBase;

    internal static AlienRepresentation Localize(LocalizationHelper texts, IAlienBase alienBase, string archetypeId)
    {
        string name = texts.GetName(alienBase);
        // The title depends on the archetype and may contain the placeholder: "[#alien] the Bold"
        // becomes "Rok the Bold" for an alien named Rok. The name must therefore be looked up
        // first.
        string title = texts.GetContent(alienBase.GetArchetypeTitleID(archetypeId)).Replace(NameInTitle, name);
        return new(name, texts.GetDescription(alienBase), title, alienBase);
    }
}
