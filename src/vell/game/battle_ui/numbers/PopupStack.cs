namespace Vell.Game.BattleUi;

/// <summary>Keeps popups on the screen and from covering each other: each newcomer pushes those that are there already up and back.</summary>
public sealed class PopupStack : Component
{
    /// <summary>Farther apart than this, they belong to different fighters.</summary>
    const float Reach = 350;
    const float LineHeight = .95f, Pace = 16, UsualScale = 1.5f, Margin = 24;

    /// <summary>What a push leaves of the size.</summary>
    const float Shrink = .8f;

    [Authored] internal ClashUIHealthNumberManager popup = null!;
    Vector3 rest;
    float room, lift, size = 1, shown = 1;

    protected override void Start()
    {
        var text = popup.healthNumberPanel[0];
        rest = popup.healthNumberPanel.LocalPosition + new Vector3(WayIntoTheScreen(text), 0, 0);
        float height = MathF.Max(text.LocalScale.Y, UsualScale) * PopupTemplates.LetterSize * LineHeight;
        var siblings = Transform.Parent!;
        for (int i = 0; i < siblings.ChildCount; i++)
            if (siblings[i].Object.Get<PopupStack>() is { } other && other != this && IsNear(other)) other.MakeRoom(height);
    }

    protected override void Frame()
    {
        float part = MathF.Min(1, Pace * World.Time.UnscaledDelta);
        lift += (room - lift) * part;
        shown += (size - shown) * part;
        popup.healthNumberPanel.LocalPosition = rest + new Vector3(0, lift, 0);
        popup.healthNumberPanel.LocalScale = new(shown, shown, 1);
    }

    void MakeRoom(float height)
    {
        room += height * size;
        size *= Shrink;
    }

    float WayIntoTheScreen(Transform text)
    {
        if (Transform.Parent is not UIRect screen || text.Object.GetInChildren<Label>() is not { } label) return 0;
        float half = MathF.Min(label.PreferredSize.X, label.Rect.Rect.Width) / 2 * text.LocalScale.X + Margin;
        return Math.Clamp(popup.finish.X, screen.Rect.X + half, screen.Rect.Right - half) - popup.finish.X;
    }

    bool IsNear(PopupStack other)
    {
        var way = (other.popup.finish - popup.finish) / Transform.LocalScale.X;
        return MathF.Abs(way.X) < Reach && MathF.Abs(way.Y) < Reach;
    }
}
