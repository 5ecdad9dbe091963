namespace Vell.Game.Menu;

/// <summary>Gives a rectangle the aspect ratio of the picture that an image shows.</summary>
public sealed class AssignAspectRatioBasedOnImage : Component
{
    [Authored] public Image? Image;
    [Authored] public AspectFitter? AspectRatioFitter;

    protected override void Frame()
    {
        if (!Image.IsAlive() || !AspectRatioFitter.IsAlive() || (Image.OverrideSprite ?? Image.Sprite) is not { } sprite) return;
        float ratio = sprite.Size.X / sprite.Size.Y;
        if (AspectRatioFitter.Ratio == ratio) return;
        AspectRatioFitter.Ratio = ratio;
        World.Layouts.MarkChanged(AspectRatioFitter.Object);
    }
}
