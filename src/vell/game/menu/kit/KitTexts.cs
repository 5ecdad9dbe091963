using Vell.Framework.Localization;

namespace Vell.Game.Menu;

/// <summary>Adds texts in the player's language to widgets.</summary>
public static class KitTexts
{
    /// <summary>Gives the label on the object, or the first one below it, the text for a key in the player's language.</summary>
    public static T Localized<T>(this T widget, string key, LocalizedTextCategory category = LocalizedTextCategory.menu) where T : Component
    {
        Localize(widget.Object, key, category);
        return widget;
    }

    /// <inheritdoc cref="Localized{T}"/>
    public static TemplateNode Localized(this TemplateNode node, string key, LocalizedTextCategory category = LocalizedTextCategory.menu)
    {
        Localize(node.Object, key, category);
        return node;
    }

    static void Localize(SceneObject sceneObject, string key, LocalizedTextCategory category)
    {
        var label = sceneObject.GetInChildren<Label>(includeInactive: true)!;
        label.Object.Add<LocalizedText>(text => (text.text, text.localizedID, text.category) = (label, key, category));
    }
}
