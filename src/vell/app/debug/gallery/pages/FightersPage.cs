/*
 * Lets a figure be chosen from a drop-down and its animations be played from a scrolling grid of
 * buttons. ShowFigure is the centre: it loads the chosen skeleton, refills the grid and plays the
 * first animation. The drop-down and figurePaths have the same order, so one index serves both.
 */
using Vell.Game.Menu;

namespace Vell.App.Debug;

/// <summary>Every figure, with a button for each of its animations.</summary>
sealed class FightersPage : GalleryPage
{
    public override string Name => "Fighters";

    /// <summary>
    /// The filter keeps names with exactly one slash that also load as a skeleton: "fighters/vell"
    /// can pass, "fighters/vell/arm" can't. Sorting gives the list a stable order.
    /// </summary>
    public override void Build(TemplateNode page)
    {
        // Subfolders hold the figures' parts and portraits.
        string[] figurePaths = [.. SpriteLibrary.Default.All.Select(sprite => sprite.Name)
            .Where(name => name.StartsWith("fighters/") && name.Count(c => c == '/') == 1 && page.Resources.TryLoad<SkeletonData>(name) != null).Order()];
        page.Child("Pedestal").At(222, 860, 680, 360).Picture("kit/frames/pedestal");
        var figure = page.Child("Figure").At(562, 960, 0, 0).Add<SkeletonGraphic>(figure => figure.Scale = 1.25f);
        var animation = page.Child("Animation").At(142, 1240, 840, 70).Text("", TextStyles.Section);
        var choice = page.Child("Choice").At(142, 200, 840, 136).DropDown([.. figurePaths.Select(name => name["fighters/".Length..])]);
        var grid = page.Child("Animations").StretchingArea(42, 1330, 1041, 840);
        var buttons = grid.ScrollRows(14, out var content);
        (buttons.Columns, buttons.Padding) = (3, new(4));
        // This button is the model for the grid's rows; its label stays empty until Show fills in
        // an animation's name.
        var button = content.Child("Animation").Rect(Anchor.Top, 0, 0, 334, 118);
        button.Button(KitColor.Violet, "", size: 36);
        buttons.Row = button.Object;

        choice.OnChanged += ShowFigure;
        page.Child("Flip").At(900, 380, 120, 120).RoundButton("kit/icons/swap").OnClick += () => figure.FlipX = !figure.FlipX;
        // IndexOf gives -1 if the figure is missing, which Max turns into 0, the first in the
        // list.
        ShowFigure(Math.Max(0, Array.IndexOf(figurePaths, "fighters/vell")));

        void ShowFigure(int index)
        {
            // Needed for the first call, which doesn't come from the drop-down.
            choice.SelectedIndex = index;
            figure.Data = page.Resources.Load<SkeletonData>(figurePaths[index]);
            string[] animations = [.. figure.Data.Animations];
            buttons.Show(animations.Length, (row, i) => row.GetInChildren<Label>(includeInactive: true)!.Text = animations[i], PlayWhenClicked);
            Play(figure.FirstAnimation);
        }

        // The label is read at the click and not when the callback is added, so a row plays
        // whatever name it shows at that moment.
        void PlayWhenClicked(SceneObject row) => row.Get<Button>()!.OnClick += () => Play(row.GetInChildren<Label>()!.Text);

        void Play(string name)
        {
            figure.Playback.Play(name, loop: true);
            animation.Text = name;
        }
    }
}
