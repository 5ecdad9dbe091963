namespace Vell.Game.Menu;

/// <summary>The background behind all tabs. It stays while the tabs change.</summary>
static class MenuSky
{
    public const string Path = "Prefabs/UI/MenuSky";

    [Template(Path)]
    static void Sky(TemplateNode node)
    {
        node.Canvas(ScreenLayer.Background);
        node.Child("Sky").Sky();
    }
}
