namespace Vell.Game.Menu;

/// <summary>Adds the figure of the game's host to screens.</summary>
public static class KitFigures
{
    /// <summary>Adds the host and his shadow. His feet are at the given position.</summary>
    public static void AddHost(this TemplateNode screen, string animation, float x, float y)
    {
        screen.Child("Shadow").At(x - 190, y - 44, 420, 80).Picture("kit/fx/shadow");
        screen.Child("Host").At(x, y, 0, 0).Add<SkeletonGraphic>(figure =>
            (figure.Data, figure.FirstAnimation) = (screen.Resources.Load<SkeletonData>("fighters/vell"), animation));
    }
}
