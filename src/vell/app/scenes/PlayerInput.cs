using Vell.Game.Services;

namespace Vell.App;

/// <summary>What turns fingers, mouse and keys into events: the same in the game and in its debug scenes.</summary>
public static class PlayerInput
{
    /// <summary>Two and a half millimetres.</summary>
    const float DragThresholdInInches = .1f;

    public static void AddTo(Scene scene)
    {
        var events = scene.Create("Events");
        events.Add<EventSystem>();
        events.Add<MatchGameTouchInputModule>();
        events.Add<PhysicalDragThreshold>(threshold => threshold.ThresholdInInches = DragThresholdInInches);
    }
}
