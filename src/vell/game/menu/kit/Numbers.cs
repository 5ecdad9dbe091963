namespace Vell.Game.Menu;

public static class Numbers
{
    /// <summary>Formats a number in the style of the texts' language, for example as "12,480".</summary>
    public static string Format(int value) => value.ToString("N0", World.Current.Typography.Culture);
}
