namespace Vell.Game.Menu;

/// <summary>Lies behind all tabs and stays while they change.</summary>
static class MenuSky
{
    public const string Path = "Prefabs/UI/MenuSky";

    [Template(Path)]
    static void Sky(TemplateNode node)
    {
        node.Canvas(ScreenLayer.Ground);
        node.Child("Sky").Sky();
    }
}
