namespace Vell.Engine;

/// <summary>
/// The position of a component among the others of a phase: lower numbers are called first, equal ones in the order of their activation.
/// Late callbacks in use: movers and tweens 0, time dilation 100, timeline correction 200, cameras 300, depth and layer sorting 400, facing
/// and tooltips 500, lists 1000.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class CallbackOrderAttribute : Attribute
{
    public int Frame { get; set; }
    public int Late { get; set; }
    public int Fixed { get; set; }
}
