using Kestra.Vantrel.GameSystems.TileMatchingSystem;
using Kestra.Vantrel.Util;

namespace Vell.Game.Board;

/// <summary>
/// Animates a tile's picture. The board decides where the tile is and what happens to it. The picture follows as if it had weight: it falls
/// faster and faster, lands softly, hangs on the finger, slides out of the way of a dragged tile, and swells before it bursts.
/// </summary>
public sealed class TileLook : Component
{
    /// <summary>In seconds. A matched tile flashes and swells first, and then shrinks.</summary>
    const float SlideTime = .14f, TurnTime = .26f, FlashTime = .05f, SwellTime = .08f, ShrinkTime = .1f;

    /// <summary>The scale of the picture in these states.</summary>
    const float PressedSize = .94f, HeldSize = 1.16f, SwollenSize = 1.2f;

    /// <summary>How fast a value approaches its target: the change per second for each unit that is left.</summary>
    const float CentringRate = 45, SidewaysRate = 28, SizeRate = 18;

    /// <summary>The brightness of tiles that currently have no effect.</summary>
    const float DarkBrightness = .35f;

    // In cells and seconds.
    const float Gravity = 60, TopSpeed = 16;

    /// <summary>The spring that squashes and stretches the tile, and the speeds with which the player's grip and a landing push it.</summary>
    const float SquashFrequency = 5.5f, SquashHalflife = .045f, GrabPush = 6.5f, LandingPush = 11.5f;

    /// <summary>The distance from the centre of the picture to the lower edge of the tile, as a fraction of the picture's height.</summary>
    const float LowerEdge = .42f;

    [Authored] public SpriteRenderer body = null!;

    /// <summary>The same picture in plain white, in front of the body.</summary>
    [Authored] public SpriteRenderer flash = null!;
    [Authored] public SpriteRenderer shadow = null!;
    [Authored] public TileDarkenController darkness = null!;

    /// <summary>The colour of the sparks into which the tile bursts.</summary>
    [Authored] public Color color = Color.White;

    Cell? lastCell;

    /// <summary>The tile's own picture, and that of the tile that it replaces, while it turns.</summary>
    Sprite? ownPicture, oldPicture;

    /// <summary>In the world: where the picture is, and where its latest slide began.</summary>
    Vector2 shownPosition, slideFrom;

    /// <summary>The distance of the picture from the finger that holds it.</summary>
    Vector2 fingerOffset;

    /// <summary>In seconds: since the slide began, since the tile was matched, and until the turn ends.</summary>
    float slideTime, matchTime, remainingTurnTime;
    float fallSpeed, size = 1, squash, squashSpeed, brightness = 1;
    bool isFalling, wasResting, isHeld;

    /// <summary>The position of the picture in the world.</summary>
    public Vector2 PicturePosition => shownPosition;

    /// <summary>The strength of the tile's burst. 1 for a match of three.</summary>
    public float Power { get; set; } = 1;

    /// <summary>How hard the tile has hit the ground in this frame, from 0 to 1.</summary>
    public float Impact { get; private set; }

    /// <summary>Whether the tile bursts in this frame.</summary>
    public bool IsBursting { get; private set; }

    protected override void Activated()
    {
        lastCell = null;
        (size, brightness, squash, squashSpeed, matchTime, fallSpeed, Power) = (1, 1, 0, 0, 0, 0, 1);
        body.Color = Color.White;
        (isFalling, wasResting, isHeld, Impact, IsBursting) = (false, false, false, 0, false);
        flash.Enabled = shadow.Enabled = false;
        SetDrawnOver(false);
    }

    /// <summary>Turns from the picture of the tile that this one replaces to its own picture.</summary>
    public void TurnFrom(Sprite? picture)
    {
        if (picture == null || picture == body.Sprite) return;
        (ownPicture, oldPicture, remainingTurnTime) = (body.Sprite, picture, TurnTime);
        body.Sprite = oldPicture;
    }

    protected override void Deactivated() => EndTurn();

    void EndTurn()
    {
        if (remainingTurnTime > 0) body.Sprite = ownPicture;
        remainingTurnTime = 0;
    }

    /// <summary>Continues the turn, and returns the factor for the picture's width.</summary>
    float Turn(float seconds)
    {
        if (remainingTurnTime <= 0) return 1;
        if (remainingTurnTime - seconds <= 0)
        {
            EndTurn();
            return 1;
        }
        remainingTurnTime -= seconds;
        body.Sprite = remainingTurnTime > TurnTime / 2 ? oldPicture : ownPicture;
        return MathF.Max(.05f, MathF.Abs(remainingTurnTime / TurnTime * 2 - 1));
    }

    /// <summary>Updates a tile that lies, slides or falls.</summary>
    /// <param name="lookBelow">The look of the tile below. Null if there is none.</param>
    public void Follow(Tile tile, Cell currentCell, TileLook? lookBelow, float spacing, float seconds)
    {
        var position = To2D(tile.Transform.Position);
        if (lastCell == null) shownPosition = position;
        (Impact, isHeld) = (0, false);
        if (lastCell == null && currentCell.IsBusy() && lookBelow is { isFalling: true }) FallBehind(lookBelow, currentCell, spacing);
        else if (currentCell.IsBusy() || isFalling && lastCell == currentCell) Fall(position, currentCell.IsBusy(), spacing, seconds);
        else Slide(currentCell, seconds);
        lastCell = currentCell;
        if (shadow.Enabled && slideTime >= SlideTime) SetDrawnOver(false);
        Grow(1, seconds);
        Pose(position, seconds);
    }

    /// <summary>Updates a tile under a finger that hasn't begun to drag.</summary>
    /// <param name="pull">How far the finger has moved.</param>
    public void Press(Tile tile, Cell currentCell, Vector2 pull, float spacing, float seconds)
    {
        Follow(tile, currentCell, lookBelow: null, spacing, seconds);
        // Faster than usual, because Follow has just moved the size towards 1.
        Grow(PressedSize, seconds * 3);
        if (isFalling || pull == Vector2.Zero) return;
        // When the finger lets go, the tile slides back from here.
        (shownPosition, slideTime) = (To2D(currentCell.Transform.Position) + pull, 0);
        slideFrom = shownPosition;
        Pose(To2D(tile.Transform.Position), seconds: 0);
    }

    /// <summary>Updates a tile that hangs on the finger.</summary>
    public void Hang(Tile tile, Cell currentCell, Vector2 finger, float seconds)
    {
        if (!isHeld)
        {
            isHeld = true;
            SetDrawnOver(true);
            squashSpeed += GrabPush;
            fingerOffset = shownPosition - finger;
        }
        // The tile follows the finger at once, while its centre gradually moves under the finger.
        fingerOffset *= MathF.Exp(-CentringRate * seconds);
        shownPosition = finger + fingerOffset;
        // When the finger lets go, the tile slides into its cell from here.
        (lastCell, isFalling, slideFrom, slideTime, Impact) = (currentCell, false, shownPosition, 0, 0);
        Grow(HeldSize, seconds);
        Pose(To2D(tile.Transform.Position), seconds);
    }

    /// <summary>Updates a matched tile.</summary>
    public void Match(Tile tile, float seconds)
    {
        EndTurn();
        float previousTime = matchTime;
        matchTime += seconds;
        IsBursting = previousTime < SwellTime && matchTime >= SwellTime;
        if (shadow.Enabled) SetDrawnOver(false);
        flash.Enabled = true;
        flash.Color = Color.White.WithAlpha(Math.Clamp(matchTime / FlashTime, 0, 1));
        size = matchTime < SwellTime
            ? 1 + (SwollenSize - 1) * Ease.Out.Apply(matchTime / SwellTime)
            : SwollenSize * (1 - Ease.In.Apply((matchTime - SwellTime) / ShrinkTime));
        Pose(To2D(tile.Transform.Position), seconds);
    }

    /// <summary>Lets a new tile fall right behind the one below, and as fast. If it started from rest, the tiles would overlap.</summary>
    void FallBehind(TileLook lookBelow, Cell currentCell, float spacing)
    {
        (isFalling, fallSpeed) = (true, lookBelow.fallSpeed);
        // The picture starts at most two cells above its cell, because the console above the board hides no more than that. It doesn't start below its
        // own tile, because it would then jump up.
        float highest = currentCell.Transform.Position.Y + 2 * spacing;
        shownPosition.Y = MathF.Max(shownPosition.Y, MathF.Min(lookBelow.shownPosition.Y + spacing, highest));
    }

    void Fall(Vector2 position, bool isBusy, float spacing, float seconds)
    {
        if (!isFalling) (isFalling, fallSpeed) = (true, 0);
        fallSpeed = MathF.Min(fallSpeed + Gravity * seconds, TopSpeed);
        shownPosition.X += (position.X - shownPosition.X) * (1 - MathF.Exp(-SidewaysRate * seconds));
        shownPosition.Y = MathF.Max(position.Y, shownPosition.Y - fallSpeed * spacing * seconds);

        // A tile that falls through several cells pauses for a frame in each. Only a tile that still lies there in the next frame has landed.
        bool isResting = !isBusy && shownPosition.Y <= position.Y;
        if (isResting && wasResting) Land(position);
        wasResting = isResting;
    }

    void Land(Vector2 position)
    {
        Impact = fallSpeed / TopSpeed;
        squashSpeed -= LandingPush * (.6f + .4f * Impact);
        (isFalling, shownPosition, slideTime) = (false, position, SlideTime);
    }

    void Slide(Cell currentCell, float seconds)
    {
        if (lastCell != currentCell || isFalling) (slideFrom, slideTime, isFalling) = (shownPosition, 0, false);
        if (slideTime < SlideTime) slideTime += seconds;
        shownPosition = Vector2.Lerp(slideFrom, To2D(currentCell.Transform.Position), Ease.InOut.Apply(slideTime / SlideTime));
    }

    /// <summary>Moves the size towards its target.</summary>
    void Grow(float targetSize, float seconds) => size += (targetSize - size) * (1 - MathF.Exp(-SizeRate * seconds));

    /// <summary>Applies the position, size, shape and brightness to the picture.</summary>
    /// <param name="position">The position of the tile itself.</param>
    void Pose(Vector2 position, float seconds)
    {
        squash = SpringDamping.OscSpringDamp(squash, 0, ref squashSpeed, SquashFrequency, SquashHalflife, seconds);
        float height = Math.Clamp(1 + squash, .6f, 1.5f);
        var picture = body.Transform;
        // Keeps the lower edge of a squashed tile in place.
        picture.LocalPosition = new(shownPosition - position + new Vector2(0, (height - 1) * body.Sprite!.Size.Y / body.PixelsPerUnit * LowerEdge), 0);
        picture.LocalScale = new(size / height * Turn(seconds), size * height, 1);

        float targetBrightness = darkness.isNotDarkened ? 1 : DarkBrightness;
        if (brightness == targetBrightness) return;
        brightness = MathF.Abs(targetBrightness - brightness) < .01f ? targetBrightness : brightness + (targetBrightness - brightness) * (1 - MathF.Exp(-SizeRate * seconds));
        body.Color = new(brightness, brightness, brightness);
    }

    /// <summary>Draws a tile in the player's hand in front of the others, with a shadow.</summary>
    void SetDrawnOver(bool isOver)
    {
        shadow.Enabled = isOver;
        (shadow.SortingOrder, body.SortingOrder, flash.SortingOrder) = isOver ? (10, 11, 12) : (0, 1, 2);
    }

    static Vector2 To2D(Vector3 point) => new(point.X, point.Y);
}
