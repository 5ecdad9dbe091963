namespace Vell.Game.Menu;

public static class Numbers
{
    /// <summary>"12,480", written as the language of the texts does.</summary>
    public static string Group(int value) => value.ToString("N0", World.Current.Typography.Culture);
}
