namespace Vell.Game.Menu;

/// <summary>Those who keep the player company.</summary>
public static class KitFigures
{
    /// <summary>Vell himself, on his own feet.</summary>
    public static void Host(this TemplateNode screen, string mood, float x, float y)
    {
        screen.Child("Shadow").At(x - 190, y - 44, 420, 80).Picture("kit/fx/shadow");
        screen.Child("Host").At(x, y, 0, 0).Add<SkeletonGraphic>(figure =>
            (figure.Data, figure.FirstAnimation) = (screen.Resources.Load<SkeletonData>("fighters/vell"), mood));
    }
}
