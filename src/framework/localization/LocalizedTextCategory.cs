namespace Vell.Framework.Localization;

/// <summary>The categories of the game's texts. Each member has the name of its category in the text documents.</summary>
public enum LocalizedTextCategory
{
    menu = 0,
    content = 10,
    shop = 20,
    credits = 30,
    combat = 40,
    dialogue = 60,
    online_err = 80,
    online = 90,

    /// <summary>Words for all screens, such as yes, no and back.</summary>
    general = 100,
}
