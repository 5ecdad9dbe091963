namespace Vell.Game.BattleUi;

/// <summary>Keeps popups from covering the controls and each other: each new popup pushes the existing ones up and makes them smaller.</summary>
public sealed class PopupStack : Component
{
    /// <summary>The height of a line, as a multiple of the letter size.</summary>
    const float LineHeight = .95f;

    /// <summary>How fast a popup moves and shrinks when it is pushed: the fraction of the remaining change per second.</summary>
    const float PushSpeed = 16;

    /// <summary>The distance from the upper edge of the screen that the health bars take up.</summary>
    internal const float HealthBarsHeight = 235;

    /// <summary>The fraction of a popup that another one may cover.</summary>
    const float MaxCoveredFraction = .35f;

    /// <summary>The gap between words that stand side by side, or they would read as one.</summary>
    const float WordGap = 40;

    /// <summary>The distance from the edge of the screen, which would otherwise cut off the outline.</summary>
    const float EdgeMargin = 14;

    /// <summary>The distance from the middle of the screen, which popups don't cross: two numbers side by side would read as one.</summary>
    const float MiddleMargin = 14;

    /// <summary>The factor by which numbers are larger while they slam in.</summary>
    const float SlamScale = 1.45f;

    /// <summary>The factor by which a popup shrinks when it is pushed.</summary>
    const float PushedScale = .8f;

    /// <summary>
    /// The fraction of the popup's movement that can be seen of a number; the rest is compensated. So the number starts above the hit, and
    /// both can be seen. Words don't rise at all.
    /// </summary>
    const float VisibleRise = .36f;

    [Authored] internal ClashUIHealthNumberManager popup = null!;
    PopupLook? look;

    /// <summary>Where the text comes to rest, relative to the popup and before it is pushed.</summary>
    Vector3 restOffset;
    Vector2 textSize;

    /// <summary>How far the popup is pushed up, how far it can be, and how far it has already moved.</summary>
    float pushedHeight, maxPushedHeight = float.PositiveInfinity, shownPushedHeight;

    /// <summary>The scale that the popup should have, which is 0 if it is hidden, and the one that it already has.</summary>
    float targetScale = 1, shownScale = 1;
    bool hasStarted, isWord;

    /// <summary>Where the text comes to rest, in the parent's units.</summary>
    Vector2 RestPosition => new(popup.finish.X + restOffset.X * Unit, popup.finish.Y + (restOffset.Y + pushedHeight) * Unit);

    /// <summary>The scale between the popup's units and those of its parent. It is very small for popups in the world.</summary>
    float Unit => Transform.LocalScale.X;

    protected override void Start()
    {
        var text = popup.healthNumberPanel[0];
        look = text.Object.Get<PopupLook>();
        isWord = look is { IsWord: true };
        restOffset = popup.healthNumberPanel.LocalPosition;
        float scale = text.LocalScale.X * (isWord ? PopupMotion.WordSize : 1);
        if (text.Object.GetInChildren<Label>() is { } label)
            textSize = new(MathF.Min(label.PreferredSize.X, label.Rect.Rect.Width) * scale, PopupTemplates.LetterSize * LineHeight * scale);
        if (Transform.Parent is UIRect screen) KeepOnScreen(screen.Rect);
        PushOthers();
        hasStarted = true;
        ApplyChanges();
    }

    // Runs after the popup has moved on, or it would jump whenever a frame takes long.
    protected override void LateFrame()
    {
        float step = MathF.Min(1, PushSpeed * World.Time.UnscaledDelta);
        shownPushedHeight += (pushedHeight - shownPushedHeight) * step;
        shownScale += (targetScale - shownScale) * step;
        ApplyChanges();
    }

    void ApplyChanges()
    {
        float remainingRise = (popup.finish.Y - Transform.LocalPosition.Y) / Unit * (isWord ? 1 : 1 - VisibleRise);
        popup.healthNumberPanel.LocalPosition = restOffset + new Vector3(0, shownPushedHeight + remainingRise, 0);
        popup.healthNumberPanel.LocalScale = new(shownScale, shownScale, 1);
    }

    void KeepOnScreen(Rect screen)
    {
        var controls = Object.GetInParents<DamageNumbersCanvas>();
        float middle = screen.Center.X, left = screen.X + (controls?.LeftMargin ?? 0), right = screen.Right - (controls?.RightMargin ?? 0);
        float width = (popup.finish.X < middle ? middle - left : right - middle) - MiddleMargin;
        if (!isWord && textSize.X > width) targetScale = shownScale = width / textSize.X;
        float halfWidth = textSize.X * targetScale / 2;
        (left, right) = (left + halfWidth, right - halfWidth);
        float x = Math.Clamp(popup.finish.X, left, MathF.Max(left, right));
        // A number may cross the middle for a moment while it slams in, if it would otherwise stay under the controls.
        float distance = MiddleMargin + halfWidth, slamDistance = MiddleMargin + halfWidth * (isWord ? 1 : SlamScale);
        if (popup.finish.X < middle) x = MathF.Max(screen.X + EdgeMargin + halfWidth, MathF.Min(x, MathF.Max(middle - slamDistance, MathF.Min(left, middle - distance))));
        if (popup.finish.X > middle) x = MathF.Min(screen.Right - EdgeMargin - halfWidth, MathF.Max(x, MathF.Min(middle + slamDistance, MathF.Max(right, middle + distance))));
        restOffset.X += x - popup.finish.X;
        float top = screen.Top - (isWord ? controls?.WordsTop ?? HealthBarsHeight : HealthBarsHeight);
        restOffset.Y = MathF.Min(restOffset.Y, top - popup.finish.Y);
        maxPushedHeight = top - popup.finish.Y - restOffset.Y;
    }

    /// <summary>Goes from the lowest popup to the highest, because each may push the one above it.</summary>
    void PushOthers()
    {
        var siblings = Transform.Parent!;
        var (position, below, above) = (RestPosition, this, new List<PopupStack>());
        for (int i = 0; i < siblings.ChildCount; i++)
        {
            if (siblings[i].Object.Get<PopupStack>() is not { hasStarted: true, targetScale: > 0 } other) continue;
            var offset = (other.RestPosition - position) / Unit;
            float gap = isWord && other.isWord ? WordGap : 0;
            if (MathF.Abs(offset.X) <= (textSize.X + other.textSize.X * other.targetScale) / 2 + gap && offset.Y >= -textSize.Y) above.Add(other);
        }
        above.Sort(static (a, b) => a.RestPosition.Y.CompareTo(b.RestPosition.Y));
        foreach (var other in above)
        {
            float overlap = other.GetOverlap(below, PushedScale);
            if (overlap <= 0) continue;
            other.MoveUp(overlap);
            // The word can't move away from the number that was pushed under it, so the number is hidden: it would show through the word.
            if (other.isWord && !below.isWord && below != this && other.Hides(below)) below.targetScale = 0;
            if (other.targetScale > 0) below = other;
        }
    }

    /// <summary>Returns how much higher this popup must be to clear the one below it.</summary>
    /// <param name="shrink">A factor by which this popup is about to shrink.</param>
    float GetOverlap(PopupStack below, float shrink) =>
        (below.textSize.Y * below.targetScale + textSize.Y * targetScale * shrink) / 2 - (RestPosition.Y - below.RestPosition.Y) / Unit;

    /// <summary>Whether this popup covers too much of the one below it. No longer true once this one fades.</summary>
    bool Hides(PopupStack below) => look is { text.TintAmount: 0 }
        && MathF.Abs(RestPosition.X - below.RestPosition.X) / Unit < (textSize.X * targetScale + below.textSize.X * below.targetScale) / 2
        && GetOverlap(below, shrink: 1) > below.textSize.Y * below.targetScale * MaxCoveredFraction;

    /// <summary>Shrinks this popup and moves it up, as far as the health bars allow.</summary>
    void MoveUp(float distance)
    {
        targetScale *= PushedScale;
        pushedHeight += distance;
        if (pushedHeight <= maxPushedHeight) return;
        // A number that can't move out of the way is hidden. Words stay, because they have to be read.
        if (!isWord && pushedHeight - maxPushedHeight > textSize.Y * targetScale * MaxCoveredFraction) targetScale = 0;
        pushedHeight = maxPushedHeight;
    }
}
