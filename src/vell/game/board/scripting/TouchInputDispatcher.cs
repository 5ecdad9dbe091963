namespace Vell.Game.Board;

/// <summary>Dispatches when a finger touches the screen. The payload is its position in fractions of the screen.</summary>
public sealed class TouchInputDispatcher : BaseDispatcher
{
    protected override void Frame()
    {
        foreach (var touch in World.Input.Touches)
            if (touch.Phase == TouchPhase.Began) Dispatch(CreatePayload(touch, World.Screen));
    }

    internal static BasicActionResponse<Vector3> CreatePayload(Touch touch, ScreenInfo screen) =>
        new(new(touch.Position.X / screen.Width, touch.Position.Y / screen.Height, 0));
}
