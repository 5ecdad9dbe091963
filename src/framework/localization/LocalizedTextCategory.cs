namespace Vell.Framework.Localization;

/// <summary>The categories of the text documents; a member's name is the category's.</summary>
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

    /// <summary>Words for any screen: yes, no, back.</summary>
    general = 100,
}
