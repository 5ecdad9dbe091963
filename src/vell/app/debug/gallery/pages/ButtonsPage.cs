/*
 * Lays out the kit's buttons in every colour, with and without icons, then disabled, round and
 * small ones and tiles that can be tapped. Build connects one tile to a tap counter and to an
 * animator that tints its picture according to the tile's state. Interact then holds down a part
 * of the controls by sending them pointer events.
 */
using Vell.Game.Menu;
using Vell.Game.Scripting;

namespace Vell.App.Debug;

/// <summary>Every button, enabled and disabled.</summary>
sealed class ButtonsPage : GalleryPage
{
    public override string Name => "Buttons";

    public override void Build(TemplateNode page)
    {
        float y = 220;
        // Goes through the enum itself, so a new colour gets its own row and pushes everything
        // below down by 210.
        foreach (var color in Enum.GetValues<KitColor>())
        {
            page.Child("Normal").At(42, y, 509, 176).Button(color, $"{color}");
            page.Child("Icon").At(574, y, 509, 176).Button(color, "With icon", "kit/icons/gift", 48);
            y += 210;
        }
        page.Child("Off").At(42, y, 509, 176).Button(KitColor.Amber, "Disabled").Interactable = false;
        page.Child("Long").At(574, y, 509, 176).Button(KitColor.Violet, "Devam etmek için dokun", "kit/icons/play", 48);
        y += 230;
        page.Child("Round").At(62, y, 120, 120).RoundButton("kit/icons/settings");
        page.Child("Round").At(242, y, 120, 120).RoundButton("kit/icons/settings", KitColor.Amber);
        page.Child("Round").At(422, y, 120, 120).RoundButton("kit/icons/settings", KitColor.Coral);
        page.Child("RoundOff").At(602, y, 120, 120).RoundButton("kit/icons/pause").Interactable = false;
        page.Child("Toggle").At(782, y + 14, 156, 92).Toggle(isOn: true);
        y += 180;

        var count = page.Child("Count").At(42, y, 1041, 80).Text("Tap the tile to count taps", TextStyles.Section);
        // Captured by the click handler, so the count lives as long as the tile and starts at zero
        // with each Build. It is raised before it is shown: the first tap reads 1.
        int taps = 0;
        var tile = page.Child("Tile").At(42, y + 100, 509, 280);
        var button = tile.MakeTappable();
        button.OnClick += () => count.Text = $"{++taps} taps";
        var picture = tile.Child("Picture").Rect(Anchor.Center, 0, 5, 140, 140).Picture("kit/icons/trophy");
        // The three dispatchers all tint the same picture, which therefore has to exist first. The
        // handler below picks one for each state; states other than pressed and selected, disabled
        // included, get the normal tint.
        var animator = tile.Add<RectangleButtonAnimator>(animator =>
            (animator.Normal, animator.Pressed, animator.Selected) = (AddTint("Normal", Color.White), AddTint("Pressed", Palette.Coral), AddTint("Selected", Palette.LightTeal)));
        button.OnStateChanged += state =>
        {
            if (state == SelectableState.Pressed) animator.PressedActive();
            else if (state == SelectableState.Selected) animator.SelectedActive();
            else animator.NormalActive();
        };
        page.Child("New").At(510, y + 82, 72, 72).Badge();
        var lockedTile = page.Child("Closed").At(574, y + 100, 509, 280);
        lockedTile.MakeTappable().Interactable = false;
        lockedTile.Child("Picture").Rect(Anchor.Center, 0, 5, 140, 140).Picture("kit/icons/lock");
        tile.Highlight();
        page.Child("Small").At(42, y + 420, 1041, 118).Button(KitColor.Violet, "Small button", "kit/icons/exit", 40);

        // The response sits on the same node as the dispatcher and carries the picture and colour
        // to apply.
        BaseDispatcher AddTint(string name, Color color)
        {
            var node = tile.Child(name);
            node.Add<OnActionSetImageColour>(response => (response.Image, response.Color) = (picture, color));
            return node.Add<BaseDispatcher>();
        }
    }

    public override void Interact(SceneObject page)
    {
        // Presses every second control, so that the picture shows each kind both pressed and at rest.
        for (int i = 0; i < page.Transform.ChildCount; i += 2) Press(page.Transform[i]);
        // Pressed by name, so it is held down whatever its place among the children.
        Press(page.Transform.Find("Tile")!);

        static void Press(Transform child)
        {
            // Texts, badges and other children without a Selectable are skipped.
            if (child.Object.Get<Selectable>() is not { } widget) return;
            var finger = new PointerEvent(0);
            widget.PointerEntered(finger);
            // No release follows, so the control stays held down.
            widget.PointerDown(finger);
        }
    }
}
