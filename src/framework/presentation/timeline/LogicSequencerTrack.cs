namespace Vell.Framework.Presentation;

/// <summary>Its clips mark the parts of a timeline that the game's logic waits for, holds or repeats. It moves nothing itself.</summary>
public sealed class LogicSequencerTrack(string name) : TimelineTrack(name)
{
    protected override void Mix(TimelineDirector director, object? bound, ReadOnlySpan<TimelineInput> inputs) { }
}

/// <summary>The data of such a clip.</summary>
public sealed class LogicSequencerBehaviour
{
    public SceneObject? LogicTemplate;
    public string LogicIdentifier = "";
}

/// <summary>One marked part of a timeline.</summary>
public interface ILogicSequenceSegment
{
    /// <summary>The place of its track among the root tracks.</summary>
    int Index { get; }
    string Id { get; }
    SceneObject? LogicTemplate { get; }
}
