using System.Globalization;

namespace Vell.Game.Menu;

public static class Numbers
{
    static readonly NumberFormatInfo grouped = new() { NumberGroupSeparator = "\u00A0" };

    /// <summary>"12 480": a gap at the thousands reads alike in every language.</summary>
    public static string Group(int value) => value.ToString("#,0", grouped);
}
