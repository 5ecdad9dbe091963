/*
 * Copies the smoothing limits of a camera dimension into a damper, so later changes need another
 * call.
 */
using Kestra.Vantrel.CameraTools;

namespace Kestra.Vantrel.Util;

public static class CameraUtilityExtensions
{
    public static void SetFromCameraDimension<T>(this SmoothDamper<T> damper, ICameraConfigDimension dimension) where T : struct
    {
        damper.SmoothTime = dimension.SmoothTime;
        damper.MaxSpeed = dimension.MaxVelocity;
    }
}
