namespace Vell.Engine;

/// <summary>
/// The position of a component among the others of a phase: lower numbers are called first, equal ones in the order of their activation.
/// Late callbacks in use: movers and tweens -1 to 60, time dilation and effects 100 to 110, what the cameras depend on 200 to 260, cameras
/// 300, depth and layer sorting 400 to 420, facing, backdrops and tooltips 500, lists 1000.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class CallbackOrderAttribute : Attribute
{
    public int Frame { get; set; }
    public int Late { get; set; }
    public int Fixed { get; set; }
}
