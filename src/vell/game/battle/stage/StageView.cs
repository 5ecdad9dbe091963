using Vell.Game.Board;

namespace Vell.Game.Battle;

/// <summary>
/// From where the battle is seen while nothing moves. All art is drawn for this view; the origin is the ground between the fighters.
/// </summary>
static class StageView
{
    /// <summary>The ground below the fighters' feet that is still seen, and the width of the picture, in units of the art kit.</summary>
    const float GroundBelowFeet = 95, PictureWidth = ScreenInfo.CanvasWidth, PictureHeight = BattleLayout.FightHeight;

    public const float Distance = 100;

    /// <summary>From the upper edge to where the health bars end.</summary>
    const float HealthHeight = 192;

    /// <summary>A single figure fills the picture; beside it the nearest layer of the scenery just reaches the edge.</summary>
    const float ClosestDistance = 64;

    /// <summary>How high the camera stands, for a picture of the height that the art is drawn for.</summary>
    public static readonly float CameraHeight = BattleLine.FromPixels(PictureHeight / 2 - GroundBelowFeet);
    public static readonly float Width = BattleLine.FromPixels(PictureWidth);
    public static readonly float Ground = BattleLine.FromPixels(GroundBelowFeet);

    /// <summary>How near the camera may come to a single figure, so that its head stays below the health bars of a low picture too.</summary>
    /// <param name="height">Of the picture.</param>
    /// <param name="covered">What the device hides above the bars, in units of the art kit.</param>
    public static float GetMinCameraDistance(float height, float covered)
    {
        float room = height * BattleLine.PixelsPerUnit - GroundBelowFeet - HealthHeight - covered;
        return Math.Clamp(ClosestDistance * (PictureHeight - GroundBelowFeet - HealthHeight) / MathF.Max(room, 1), ClosestDistance, Distance);
    }

    /// <summary>
    /// Puts something at a depth so that it looks as if it stood in the plane of the fighters.
    /// </summary>
    /// <param name="parallax">How much of the camera's way it moves: 1 with the fighters, less behind them, more before them.</param>
    /// <param name="place">In the plane of the fighters.</param>
    public static void PlaceAt(this Transform thing, float parallax, Vector2 place)
    {
        float far = 1 / parallax;
        thing.LocalPosition = new(place.X * far, CameraHeight + (place.Y - CameraHeight) * far, Distance * (far - 1));
        thing.LocalScale = new(far, far, 1);
    }
}
