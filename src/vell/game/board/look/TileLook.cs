using Kestra.Vantrel.GameSystems.TileMatchingSystem;
using Kestra.Vantrel.Util;

namespace Vell.Game.Board;

/// <summary>
/// Moves a tile's picture. Where the tile is and what becomes of it is settled by the board; the picture follows with weight: it falls
/// faster and faster, lands softly, hangs on the finger, slides out of its way and swells before it bursts.
/// </summary>
public sealed class TileLook : Component
{
    const float SlideTime = .14f, PressedSize = .94f, HeldSize = 1.16f, CentringRate = 45, SidewaysRate = 28, LiftRate = 18;
    const float FlashTime = .05f, SwellTime = .08f, ShrinkTime = .1f, SwollenSize = 1.2f, TurnTime = .26f, Brightness = .35f;

    // In cells and seconds.
    const float Gravity = 110, TopSpeed = 22, SquashFrequency = 5.5f, SquashHalflife = .045f, GrabPush = 6.5f, LandingPush = 11.5f;

    [Authored] public SpriteRenderer body = null!;

    /// <summary>The same picture as a white outline, over the body.</summary>
    [Authored] public SpriteRenderer flash = null!;
    [Authored] public SpriteRenderer shadow = null!;
    [Authored] public TileDarkenController darkness = null!;

    /// <summary>Of the sparks that it bursts into.</summary>
    [Authored] public Color color = Color.White;

    Cell? lastCell;
    Sprite? front, back;
    Vector2 shownPosition, slideFrom, grip;
    float slideTime, fallSpeed, size = 1, squash, squashSpeed, matchTime, turnLeft, light = 1;
    bool isFalling, hasLanded, isHeld;

    /// <summary>Where the picture is in the world.</summary>
    public Vector2 PicturePosition => shownPosition;

    /// <summary>How grand its burst is; 1 for a match of three.</summary>
    public float Power { get; set; } = 1;

    /// <summary>How hard the tile has hit the ground in this frame, from 0 to 1.</summary>
    public float Impact { get; private set; }

    /// <summary>It bursts in this frame.</summary>
    public bool IsBursting { get; private set; }

    protected override void Activated()
    {
        lastCell = null;
        (size, light, squash, squashSpeed, matchTime, fallSpeed, Power) = (1, 1, 0, 0, 0, 0, 1);
        body.Color = Color.White;
        (isFalling, hasLanded, isHeld, Impact, IsBursting) = (false, false, false, 0, false);
        flash.Enabled = shadow.Enabled = false;
        SetDrawnOver(false);
    }

    /// <summary>It takes the place of another tile, and turns round from that one's picture to its own.</summary>
    public void TurnFrom(Sprite? picture)
    {
        if (picture == null || picture == body.Sprite) return;
        (front, back, turnLeft) = (body.Sprite, picture, TurnTime);
        body.Sprite = back;
    }

    protected override void Deactivated() => EndTurn();

    void EndTurn()
    {
        if (turnLeft > 0) body.Sprite = front;
        turnLeft = 0;
    }

    /// <summary>How broad it looks while it turns.</summary>
    float Turn(float seconds)
    {
        if (turnLeft <= 0) return 1;
        if (turnLeft - seconds <= 0)
        {
            EndTurn();
            return 1;
        }
        turnLeft -= seconds;
        body.Sprite = turnLeft > TurnTime / 2 ? back : front;
        return MathF.Max(.05f, MathF.Abs(turnLeft / TurnTime * 2 - 1));
    }

    /// <summary>One frame of a tile that lies, slides or falls.</summary>
    public void Follow(Tile tile, Cell at, float spacing, float seconds)
    {
        var place = To2D(tile.Transform.Position);
        if (lastCell == null) shownPosition = place;
        (Impact, isHeld) = (0, false);
        if (at.IsBusy() || isFalling && lastCell == at) Fall(place, at.IsBusy(), spacing, seconds);
        else Slide(at, seconds);
        lastCell = at;
        if (shadow.Enabled && slideTime >= SlideTime) SetDrawnOver(false);
        Grow(1, seconds);
        Pose(place, seconds);
    }

    /// <summary>One frame under a finger that has not begun to drag.</summary>
    /// <param name="pull">How far it has moved meanwhile.</param>
    public void Press(Tile tile, Cell at, Vector2 pull, float spacing, float seconds)
    {
        Follow(tile, at, spacing, seconds);
        Grow(PressedSize, seconds * 3);
        if (isFalling || pull == Vector2.Zero) return;
        // Let go, it slides back from here.
        (shownPosition, slideTime) = (To2D(at.Transform.Position) + pull, 0);
        slideFrom = shownPosition;
        Pose(To2D(tile.Transform.Position), 0);
    }

    /// <summary>One frame on the finger.</summary>
    public void Hang(Tile tile, Cell at, Vector2 finger, float seconds)
    {
        if (!isHeld)
        {
            isHeld = true;
            SetDrawnOver(true);
            squashSpeed += GrabPush;
            grip = shownPosition - finger;
        }
        // It goes wherever the finger goes at once, and meanwhile moves its middle under it.
        grip *= MathF.Exp(-CentringRate * seconds);
        shownPosition = finger + grip;
        // Let go, it slides into its cell from here.
        (lastCell, isFalling, slideFrom, slideTime, Impact) = (at, false, shownPosition, 0, 0);
        Grow(HeldSize, seconds);
        Pose(To2D(tile.Transform.Position), seconds);
    }

    /// <summary>One frame of a tile that plays its match.</summary>
    public void Match(Tile tile, float seconds)
    {
        EndTurn();
        float before = matchTime;
        matchTime += seconds;
        IsBursting = before < SwellTime && matchTime >= SwellTime;
        if (shadow.Enabled) SetDrawnOver(false);
        flash.Enabled = true;
        flash.Color = Color.White.WithAlpha(Math.Clamp(matchTime / FlashTime, 0, 1));
        size = matchTime < SwellTime
            ? 1 + (SwollenSize - 1) * Ease.Out.Apply(matchTime / SwellTime)
            : SwollenSize * (1 - Ease.In.Apply((matchTime - SwellTime) / ShrinkTime));
        Pose(To2D(tile.Transform.Position), seconds);
    }

    void Fall(Vector2 place, bool isUnderWay, float spacing, float seconds)
    {
        if (!isFalling) (isFalling, fallSpeed) = (true, 0);
        fallSpeed = MathF.Min(fallSpeed + Gravity * seconds, TopSpeed);
        shownPosition.X += (place.X - shownPosition.X) * (1 - MathF.Exp(-SidewaysRate * seconds));
        shownPosition.Y = MathF.Max(place.Y, shownPosition.Y - fallSpeed * spacing * seconds);

        // A tile that falls on pauses for a frame in every cell; only one that stays has landed.
        bool lies = !isUnderWay && shownPosition.Y <= place.Y;
        if (lies && hasLanded) Land(place);
        hasLanded = lies;
    }

    void Land(Vector2 place)
    {
        Impact = fallSpeed / TopSpeed;
        squashSpeed -= LandingPush * (.6f + .4f * Impact);
        (isFalling, shownPosition, slideTime) = (false, place, SlideTime);
    }

    void Slide(Cell at, float seconds)
    {
        if (lastCell != at || isFalling) (slideFrom, slideTime, isFalling) = (shownPosition, 0, false);
        if (slideTime < SlideTime) slideTime += seconds;
        shownPosition = Vector2.Lerp(slideFrom, To2D(at.Transform.Position), Ease.InOut.Apply(slideTime / SlideTime));
    }

    void Grow(float wanted, float seconds) => size += (wanted - size) * (1 - MathF.Exp(-LiftRate * seconds));

    void Pose(Vector2 place, float seconds)
    {
        squash = SpringDamping.OscSpringDamp(squash, 0, ref squashSpeed, SquashFrequency, SquashHalflife, seconds);
        float height = Math.Clamp(1 + squash, .6f, 1.5f);
        var picture = body.Transform;
        // What is squashed stays on its ground.
        picture.LocalPosition = new(shownPosition - place + new Vector2(0, (height - 1) * body.Sprite!.Size.Y / body.PixelsPerUnit * .42f), 0);
        picture.LocalScale = new(size / height * Turn(seconds), size * height, 1);

        float wantedLight = darkness.isNotDarkened ? 1 : Brightness;
        if (light == wantedLight) return;
        light = MathF.Abs(wantedLight - light) < .01f ? wantedLight : light + (wantedLight - light) * (1 - MathF.Exp(-LiftRate * seconds));
        body.Color = new(light, light, light);
    }

    /// <summary>Tiles in the player's hand are above the others and throw a shadow on them.</summary>
    void SetDrawnOver(bool isOver)
    {
        shadow.Enabled = isOver;
        (shadow.SortingOrder, body.SortingOrder, flash.SortingOrder) = isOver ? (10, 11, 12) : (0, 1, 2);
    }

    static Vector2 To2D(Vector3 point) => new(point.X, point.Y);
}
