using Vell.Game.Services;

namespace Vell.App;

/// <summary>Adds the objects that turn fingers, mouse and keys into events. The game and its debug scenes use the same.</summary>
public static class PlayerInput
{
    /// <summary>How far a finger may move before it drags: two and a half millimetres.</summary>
    const float DragThresholdInInches = .1f;

    public static void AddTo(Scene scene)
    {
        var events = scene.Create("Events");
        events.Add<EventSystem>();
        events.Add<MatchGameTouchInputModule>();
        events.Add<PhysicalDragThreshold>(threshold => threshold.ThresholdInInches = DragThresholdInInches);
    }
}
