namespace Vell.Game.BattleUi;

/// <summary>Keeps popups from covering the controls and each other: each new popup pushes the existing ones up and makes them smaller.</summary>
public sealed class PopupStack : Component
{
    const float LineHeight = .95f, Pace = 16;

    /// <summary>The distance from the upper edge that the health bars take up.</summary>
    internal const float Top = 235;

    /// <summary>The share of a popup that another one may cover.</summary>
    const float MostCovered = .35f;

    /// <summary>The gap between words that stand side by side, or they would read as one.</summary>
    const float BetweenWords = 40;

    /// <summary>The distance from the edge of the screen, which would otherwise cut off the outline.</summary>
    const float FromEdge = 14;

    /// <summary>The distance from the middle of the screen, which popups don't cross: two numbers side by side would read as one.</summary>
    const float FromMiddle = 14;

    /// <summary>The factor by which numbers are larger while they slam in.</summary>
    const float Slam = 1.45f;

    /// <summary>The factor by which a popup shrinks when it is pushed.</summary>
    const float Shrink = .8f;

    /// <summary>The share of its way that a number visibly rises. It starts above the blow, so that both can be seen. Words don't rise.</summary>
    const float SeenRise = .36f;

    [Authored] internal ClashUIHealthNumberManager popup = null!;
    PopupLook? look;
    Vector3 rest;
    Vector2 extent;
    float room, highest = float.PositiveInfinity, lift, size = 1, shown = 1;
    bool hasBegun, isWord;

    /// <summary>Where the popup comes to rest.</summary>
    Vector2 Place => new(popup.finish.X + rest.X * Unit, popup.finish.Y + (rest.Y + room) * Unit);

    /// <summary>The scale between the popup's units and those of its parent. It is very small for popups in the world.</summary>
    float Unit => Transform.LocalScale.X;

    protected override void Start()
    {
        var text = popup.healthNumberPanel[0];
        look = text.Object.Get<PopupLook>();
        isWord = look is { IsWord: true };
        rest = popup.healthNumberPanel.LocalPosition;
        float scale = text.LocalScale.X * (isWord ? PopupMotion.WordSize : 1);
        if (text.Object.GetInChildren<Label>() is { } label)
            extent = new(MathF.Min(label.PreferredSize.X, label.Rect.Rect.Width) * scale, PopupTemplates.LetterSize * LineHeight * scale);
        if (Transform.Parent is UIRect screen) KeepOnScreen(screen.Rect);
        PushOthers();
        hasBegun = true;
        Settle();
    }

    // Runs after the popup has moved on, or it would jump whenever a frame takes long.
    protected override void LateFrame()
    {
        float step = MathF.Min(1, Pace * World.Time.UnscaledDelta);
        lift += (room - lift) * step;
        shown += (size - shown) * step;
        Settle();
    }

    void Settle()
    {
        float remainingRise = (popup.finish.Y - Transform.LocalPosition.Y) / Unit * (isWord ? 1 : 1 - SeenRise);
        popup.healthNumberPanel.LocalPosition = rest + new Vector3(0, lift + remainingRise, 0);
        popup.healthNumberPanel.LocalScale = new(shown, shown, 1);
    }

    void KeepOnScreen(Rect screen)
    {
        var controls = Object.GetInParents<DamageNumbersCanvas>();
        float middle = screen.Center.X, left = screen.X + (controls?.LeftMargin ?? 0), right = screen.Right - (controls?.RightMargin ?? 0);
        float width = (popup.finish.X < middle ? middle - left : right - middle) - FromMiddle;
        if (!isWord && extent.X > width) size = shown = width / extent.X;
        float halfWidth = extent.X * size / 2;
        (left, right) = (left + halfWidth, right - halfWidth);
        float x = Math.Clamp(popup.finish.X, left, MathF.Max(left, right));
        // A number may cross the middle for a moment while it slams in, if it would otherwise stay under the controls.
        float reach = FromMiddle + halfWidth, slamming = FromMiddle + halfWidth * (isWord ? 1 : Slam);
        if (popup.finish.X < middle) x = MathF.Max(screen.X + FromEdge + halfWidth, MathF.Min(x, MathF.Max(middle - slamming, MathF.Min(left, middle - reach))));
        if (popup.finish.X > middle) x = MathF.Min(screen.Right - FromEdge - halfWidth, MathF.Max(x, MathF.Min(middle + slamming, MathF.Max(right, middle + reach))));
        rest.X += x - popup.finish.X;
        float top = screen.Top - (isWord ? controls?.WordsTop ?? Top : Top);
        rest.Y = MathF.Min(rest.Y, top - popup.finish.Y);
        highest = top - popup.finish.Y - rest.Y;
    }

    /// <summary>Goes from the lowest popup to the highest, because each may push the one above it.</summary>
    void PushOthers()
    {
        var siblings = Transform.Parent!;
        var (position, below, above) = (Place, this, new List<PopupStack>());
        for (int i = 0; i < siblings.ChildCount; i++)
        {
            if (siblings[i].Object.Get<PopupStack>() is not { hasBegun: true, size: > 0 } other) continue;
            var offset = (other.Place - position) / Unit;
            float gap = isWord && other.isWord ? BetweenWords : 0;
            if (MathF.Abs(offset.X) <= (extent.X + other.extent.X * other.size) / 2 + gap && offset.Y >= -extent.Y) above.Add(other);
        }
        above.Sort(static (a, b) => a.Place.Y.CompareTo(b.Place.Y));
        foreach (var other in above)
        {
            float overlap = other.GetOverlap(below, Shrink);
            if (overlap <= 0) continue;
            other.GiveWay(overlap);
            // The word can't move away from the number that was pushed under it, so the number is hidden: it would show through the word.
            if (other.isWord && !below.isWord && below != this && other.Hides(below)) below.size = 0;
            if (other.size > 0) below = other;
        }
    }

    /// <summary>Returns how much higher this popup must be to clear the one below it.</summary>
    float GetOverlap(PopupStack below, float shrink) =>
        (below.extent.Y * below.size + extent.Y * size * shrink) / 2 - (Place.Y - below.Place.Y) / Unit;

    /// <summary>Whether this popup covers too much of the one below it. No longer true once this one fades.</summary>
    bool Hides(PopupStack below) => look is { text.TintAmount: 0 }
        && MathF.Abs(Place.X - below.Place.X) / Unit < (extent.X * size + below.extent.X * below.size) / 2
        && GetOverlap(below, 1) > below.extent.Y * below.size * MostCovered;

    void GiveWay(float distance)
    {
        size *= Shrink;
        room += distance;
        if (room <= highest) return;
        // A number that can't move out of the way is hidden. Words stay, because they have to be read.
        if (!isWord && room - highest > extent.Y * size * MostCovered) size = 0;
        room = highest;
    }
}
