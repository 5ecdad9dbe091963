namespace Vell.Framework.Presentation;

/// <summary>Makes the rows of a wheel look like a drum: they get flatter towards its edges, and the middle one is highlighted.</summary>
public sealed class PickerDrum : Component
{
    [Authored] public UIRect window = null!;
    [Authored] public float radius = 318;

    /// <summary>The scale of the middle row.</summary>
    [Authored] public float chosenScale = 1.2f;
    [Authored] public TextStyle style = TextStyle.Default;
    [Authored] public TextStyle chosenStyle = TextStyle.Default;

    protected override void LateFrame()
    {
        var rows = Transform;
        for (int i = 0; i < rows.ChildCount; i++)
        {
            var row = (UIRect)rows[i];
            float distance = window.ToLocal(row.ToWorld(new(row.Rect.Center, 0))).Y - window.Rect.Center.Y;
            float angle = distance / radius;
            bool isShown = MathF.Abs(angle) < MathF.PI / 2;
            var text = row[0];
            text.Object.SetActive(isShown);
            if (!isShown) continue;

            bool isChosen = MathF.Abs(distance) <= row.Rect.Height / 2;
            text.Object.Get<Label>()!.Style = isChosen ? chosenStyle : style;
            float scale = isChosen ? chosenScale : 1;
            text.LocalScale = new(scale, scale * MathF.Cos(angle), 1);
            text.LocalPosition = new(text.LocalPosition.X, row.Rect.Center.Y + radius * MathF.Sin(angle) - distance, 0);
        }
    }
}
