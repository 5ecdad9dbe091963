using Kestra.Vantrel.GameSystems.TileMatchingSystem;
using Kestra.Vantrel.Util;

namespace Vell.Game.Board;

/// <summary>
/// Animates a tile's picture. The board decides where the tile is and what happens to it. The picture follows as if it had weight: it falls
/// faster and faster, lands softly, hangs on the finger, slides out of the way of a dragged tile, and swells before it bursts.
/// </summary>
public sealed class TileLook : Component
{
    const float SlideTime = .14f, PressedSize = .94f, HeldSize = 1.16f, CentringRate = 45, SidewaysRate = 28, LiftRate = 18;
    const float FlashTime = .05f, SwellTime = .08f, ShrinkTime = .1f, SwollenSize = 1.2f, TurnTime = .26f, Brightness = .35f;

    // In cells and seconds.
    const float Gravity = 110, TopSpeed = 22, SquashFrequency = 5.5f, SquashHalflife = .045f, GrabPush = 6.5f, LandingPush = 11.5f;

    [Authored] public SpriteRenderer body = null!;

    /// <summary>The same picture in plain white, in front of the body.</summary>
    [Authored] public SpriteRenderer flash = null!;
    [Authored] public SpriteRenderer shadow = null!;
    [Authored] public TileDarkenController darkness = null!;

    /// <summary>The colour of the sparks into which the tile bursts.</summary>
    [Authored] public Color color = Color.White;

    Cell? lastCell;
    Sprite? front, back;
    Vector2 shownPosition, slideFrom, grip;
    float slideTime, fallSpeed, size = 1, squash, squashSpeed, matchTime, turnLeft, light = 1;
    bool isFalling, hasLanded, isHeld;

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
        (size, light, squash, squashSpeed, matchTime, fallSpeed, Power) = (1, 1, 0, 0, 0, 0, 1);
        body.Color = Color.White;
        (isFalling, hasLanded, isHeld, Impact, IsBursting) = (false, false, false, 0, false);
        flash.Enabled = shadow.Enabled = false;
        SetDrawnOver(false);
    }

    /// <summary>Turns from the picture of the tile that this one replaces to its own picture.</summary>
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

    /// <summary>Continues the turn, and returns the factor for the picture's width.</summary>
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

    /// <summary>Updates a tile that lies, slides or falls.</summary>
    public void Follow(Tile tile, Cell currentCell, float spacing, float seconds)
    {
        var position = To2D(tile.Transform.Position);
        if (lastCell == null) shownPosition = position;
        (Impact, isHeld) = (0, false);
        if (currentCell.IsBusy() || isFalling && lastCell == currentCell) Fall(position, currentCell.IsBusy(), spacing, seconds);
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
        Follow(tile, currentCell, spacing, seconds);
        Grow(PressedSize, seconds * 3);
        if (isFalling || pull == Vector2.Zero) return;
        // When the finger lets go, the tile slides back from here.
        (shownPosition, slideTime) = (To2D(currentCell.Transform.Position) + pull, 0);
        slideFrom = shownPosition;
        Pose(To2D(tile.Transform.Position), 0);
    }

    /// <summary>Updates a tile that hangs on the finger.</summary>
    public void Hang(Tile tile, Cell currentCell, Vector2 finger, float seconds)
    {
        if (!isHeld)
        {
            isHeld = true;
            SetDrawnOver(true);
            squashSpeed += GrabPush;
            grip = shownPosition - finger;
        }
        // The tile follows the finger at once, while its centre gradually moves under the finger.
        grip *= MathF.Exp(-CentringRate * seconds);
        shownPosition = finger + grip;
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

    void Fall(Vector2 position, bool isUnderWay, float spacing, float seconds)
    {
        if (!isFalling) (isFalling, fallSpeed) = (true, 0);
        fallSpeed = MathF.Min(fallSpeed + Gravity * seconds, TopSpeed);
        shownPosition.X += (position.X - shownPosition.X) * (1 - MathF.Exp(-SidewaysRate * seconds));
        shownPosition.Y = MathF.Max(position.Y, shownPosition.Y - fallSpeed * spacing * seconds);

        // A tile that falls through several cells pauses for a frame in each. Only a tile that still lies there in the next frame has landed.
        bool isResting = !isUnderWay && shownPosition.Y <= position.Y;
        if (isResting && hasLanded) Land(position);
        hasLanded = isResting;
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

    void Grow(float targetSize, float seconds) => size += (targetSize - size) * (1 - MathF.Exp(-LiftRate * seconds));

    void Pose(Vector2 position, float seconds)
    {
        squash = SpringDamping.OscSpringDamp(squash, 0, ref squashSpeed, SquashFrequency, SquashHalflife, seconds);
        float height = Math.Clamp(1 + squash, .6f, 1.5f);
        var picture = body.Transform;
        // Keeps the lower edge of a squashed tile in place.
        picture.LocalPosition = new(shownPosition - position + new Vector2(0, (height - 1) * body.Sprite!.Size.Y / body.PixelsPerUnit * .42f), 0);
        picture.LocalScale = new(size / height * Turn(seconds), size * height, 1);

        float targetLight = darkness.isNotDarkened ? 1 : Brightness;
        if (light == targetLight) return;
        light = MathF.Abs(targetLight - light) < .01f ? targetLight : light + (targetLight - light) * (1 - MathF.Exp(-LiftRate * seconds));
        body.Color = new(light, light, light);
    }

    /// <summary>Draws a tile in the player's hand in front of the others, with a shadow.</summary>
    void SetDrawnOver(bool isOver)
    {
        shadow.Enabled = isOver;
        (shadow.SortingOrder, body.SortingOrder, flash.SortingOrder) = isOver ? (10, 11, 12) : (0, 1, 2);
    }

    static Vector2 To2D(Vector3 point) => new(point.X, point.Y);
}
