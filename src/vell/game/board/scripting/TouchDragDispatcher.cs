namespace Vell.Game.Board;

/// <summary>Dispatches at regular intervals for each finger on the screen. The payload is its position in fractions of the screen.</summary>
public sealed class TouchDragDispatcher : BaseDispatcher
{
    /// <summary>In seconds of real time.</summary>
    [Authored] public float delayBetweenDispatches = .1f;
    [Authored] public bool dispatchWhenStationary;

    /// <summary>The seconds since the latest dispatch.</summary>
    float delayCount = float.MaxValue;

    protected override void Frame()
    {
        if (delayCount > delayBetweenDispatches)
        {
            delayCount = 0;
            foreach (var touch in World.Input.Touches)
                if (IsDispatched(touch.Phase)) Dispatch(TouchInputDispatcher.CreatePayload(touch, World.Screen));
        }
        delayCount += World.Time.UnscaledDelta;
    }

    bool IsDispatched(TouchPhase phase) =>
        phase is TouchPhase.Began or TouchPhase.Moved || phase == TouchPhase.Stationary && dispatchWhenStationary;
}
