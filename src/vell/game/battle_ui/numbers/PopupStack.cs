namespace Vell.Game.BattleUi;

/// <summary>Keeps popups clear of the controls and from covering each other: each newcomer pushes those that are there already up and back.</summary>
public sealed class PopupStack : Component
{
    const float LineHeight = .95f, Pace = 16;

    /// <summary>Down to here the health is in the way.</summary>
    internal const float Top = 235;

    /// <summary>The share of a popup over which another one may lie.</summary>
    const float MostCovered = .35f;

    /// <summary>Between words beside each other, or they would read as one.</summary>
    const float BetweenWords = 40;

    /// <summary>From the edge of the screen, which would cut the outline off.</summary>
    const float FromEdge = 14;

    /// <summary>From the middle, which no popup crosses: what is beside each other there would read as one number.</summary>
    const float FromMiddle = 14;

    /// <summary>How much larger than they stay numbers slam in.</summary>
    const float Slam = 1.45f;

    /// <summary>What a push leaves of the size.</summary>
    const float Shrink = .8f;

    /// <summary>The part of its way that a number is seen to rise. It begins above the blow, so that both are seen. Words don't rise through it.</summary>
    const float SeenRise = .36f;

    [Authored] internal ClashUIHealthNumberManager popup = null!;
    PopupLook? look;
    Vector3 rest;
    Vector2 extent;
    float room, highest = float.PositiveInfinity, lift, size = 1, shown = 1;
    bool hasBegun, isWord;

    /// <summary>Where it comes to stand.</summary>
    Vector2 Place => new(popup.finish.X + rest.X * Unit, popup.finish.Y + (rest.Y + room) * Unit);

    /// <summary>Popups in the world are much smaller there than their letters.</summary>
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

    // After the popup has glided on, or it would jump when a frame takes long.
    protected override void LateFrame()
    {
        float part = MathF.Min(1, Pace * World.Time.UnscaledDelta);
        lift += (room - lift) * part;
        shown += (size - shown) * part;
        Settle();
    }

    void Settle()
    {
        float ahead = (popup.finish.Y - Transform.LocalPosition.Y) / Unit * (isWord ? 1 : 1 - SeenRise);
        popup.healthNumberPanel.LocalPosition = rest + new Vector3(0, lift + ahead, 0);
        popup.healthNumberPanel.LocalScale = new(shown, shown, 1);
    }

    void KeepOnScreen(Rect screen)
    {
        var controls = Object.GetInParents<DamageNumbersCanvas>();
        float middle = screen.Center.X, left = screen.X + (controls?.LeftMargin ?? 0), right = screen.Right - (controls?.RightMargin ?? 0);
        float width = (popup.finish.X < middle ? middle - left : right - middle) - FromMiddle;
        if (!isWord && extent.X > width) size = shown = width / extent.X;
        float half = extent.X * size / 2;
        (left, right) = (left + half, right - half);
        float x = Math.Clamp(popup.finish.X, left, MathF.Max(left, right));
        // A number may slam in over the middle, for a moment, if it would stay under the controls otherwise.
        float reach = FromMiddle + half, slamming = FromMiddle + half * (isWord ? 1 : Slam);
        if (popup.finish.X < middle) x = MathF.Max(screen.X + FromEdge + half, MathF.Min(x, MathF.Max(middle - slamming, MathF.Min(left, middle - reach))));
        if (popup.finish.X > middle) x = MathF.Min(screen.Right - FromEdge - half, MathF.Max(x, MathF.Min(middle + slamming, MathF.Max(right, middle + reach))));
        rest.X += x - popup.finish.X;
        float top = screen.Top - (isWord ? controls?.WordsTop ?? Top : Top);
        rest.Y = MathF.Min(rest.Y, top - popup.finish.Y);
        highest = top - popup.finish.Y - rest.Y;
    }

    /// <summary>From below to above: each may push the one above it.</summary>
    void PushOthers()
    {
        var siblings = Transform.Parent!;
        var (place, below, above) = (Place, this, new List<PopupStack>());
        for (int i = 0; i < siblings.ChildCount; i++)
        {
            if (siblings[i].Object.Get<PopupStack>() is not { hasBegun: true, size: > 0 } other) continue;
            var way = (other.Place - place) / Unit;
            float between = isWord && other.isWord ? BetweenWords : 0;
            if (MathF.Abs(way.X) <= (extent.X + other.extent.X * other.size) / 2 + between && way.Y >= -extent.Y) above.Add(other);
        }
        above.Sort(static (a, b) => a.Place.Y.CompareTo(b.Place.Y));
        foreach (var other in above)
        {
            float missing = other.GetOverlap(below, Shrink);
            if (missing <= 0) continue;
            other.GiveWay(missing);
            // A number that was pushed under a word which can't get out of its way would be seen through it.
            if (other.isWord && !below.isWord && below != this && other.Hides(below)) below.size = 0;
            if (other.size > 0) below = other;
        }
    }

    /// <summary>How much higher it would have to be to stand clear of the one below it.</summary>
    float GetOverlap(PopupStack below, float shrink) =>
        (below.extent.Y * below.size + extent.Y * size * shrink) / 2 - (Place.Y - below.Place.Y) / Unit;

    /// <summary>Not what stands beside it, and no longer once it goes.</summary>
    bool Hides(PopupStack below) => look is { text.TintAmount: 0 }
        && MathF.Abs(Place.X - below.Place.X) / Unit < (extent.X * size + below.extent.X * below.size) / 2
        && GetOverlap(below, 1) > below.extent.Y * below.size * MostCovered;

    void GiveWay(float distance)
    {
        size *= Shrink;
        room += distance;
        if (room <= highest) return;
        // Numbers that can't get out of the way go; words are there to be read.
        if (!isWord && room - highest > extent.Y * size * MostCovered) size = 0;
        room = highest;
    }
}
