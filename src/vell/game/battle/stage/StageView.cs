using Vell.Game.Board;

namespace Vell.Game.Battle;

/// <summary>The camera's default view of the battle, for which all art is drawn. The origin is the ground between the fighters.</summary>
static class StageView
{
    /// <summary>In pixels of the art kit: how much ground is visible below the fighters' feet, and the size of the picture.</summary>
    const float GroundBelowFeet = 95, PictureWidth = ScreenInfo.CanvasWidth, PictureHeight = BattleLayout.BattlefieldHeight;

    /// <summary>The distance of the camera from the fighters.</summary>
    public const float Distance = 100;

    /// <summary>From the upper edge of the screen to the lower edge of the health bars.</summary>
    const float HealthHeight = 192;

    /// <summary>
    /// The camera's shortest distance. A single figure fills the picture, and the nearest layer of the scenery still reaches its edge.
    /// </summary>
    const float ClosestDistance = 64;

    /// <summary>The height of the camera, for a picture as high as the art is drawn for.</summary>
    public static readonly float CameraHeight = BattleLine.FromPixels(PictureHeight / 2 - GroundBelowFeet);
    public static readonly float Width = BattleLine.FromPixels(PictureWidth);
    public static readonly float Ground = BattleLine.FromPixels(GroundBelowFeet);

    /// <summary>
    /// Returns how close the camera may come to a single figure. In a low picture it stays farther away, or the health bars would cover the head.
    /// </summary>
    /// <param name="height">The height of the picture, in units of the battle line.</param>
    /// <param name="coveredHeight">The height that the device hides above the health bars, in pixels of the art kit.</param>
    public static float GetMinCameraDistance(float height, float coveredHeight)
    {
        float usableHeight = height * BattleLine.PixelsPerUnit - GroundBelowFeet - HealthHeight - coveredHeight;
        return Math.Clamp(ClosestDistance * (PictureHeight - GroundBelowFeet - HealthHeight) / MathF.Max(usableHeight, 1), ClosestDistance, Distance);
    }

    /// <summary>Places an object at a depth and scales it, so that it looks as if it stood in the plane of the fighters.</summary>
    /// <param name="parallax">How fast the object passes by when the camera moves: 1 like the fighters, less behind them, more in front of them.</param>
    /// <param name="position">Where the object should appear, in the plane of the fighters.</param>
    public static void PlaceAt(this Transform transform, float parallax, Vector2 position)
    {
        float scale = 1 / parallax;
        transform.LocalPosition = new(position.X * scale, CameraHeight + (position.Y - CameraHeight) * scale, Distance * (scale - 1));
        transform.LocalScale = new(scale, scale, 1);
    }
}
