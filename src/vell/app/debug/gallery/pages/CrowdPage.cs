using Vell.Game.Menu;

namespace Vell.App.Debug;

/// <summary>Three hundred widgets at once, to see what a frame of a very full screen costs.</summary>
sealed class CrowdPage : GalleryPage
{
    public override string Name => "A crowd";

    public override void Build(TemplateNode page)
    {
        for (int i = 0; i < 300; i++)
        {
            var cell = page.Child("Cell").At(30 + i % 12 * 89, 210 + i / 12 * 78, 84, 72);
            if (i % 3 == 0) cell.Add<Button>(button => button.Image = cell.Frame("kit/frames/button_violet", .4f));
            else if (i % 3 == 1) cell.Add<Button>(button => button.Image = cell.Frame("kit/frames/panel_light", .5f));
            else cell.Add<Button>(button => button.Image = cell.Frame("kit/frames/panel_inset", .5f));
            cell.Child("Text").Fill(4, 0, 4, 8).Text($"Nr {i:0000}", TextStyles.Display(20));
        }
    }
}
