namespace Vell.Framework.Presentation;

/// <summary>A track whose clips mark the sequences of a timeline that the game's logic can wait for, hold or repeat. It doesn't move anything.</summary>
public sealed class LogicSequencerTrack(string name) : TimelineTrack(name)
{
    protected override void Mix(TimelineDirector director, object? bound, ReadOnlySpan<TimelineInput> inputs) { }
}

/// <summary>The data of a clip on a <see cref="LogicSequencerTrack"/>.</summary>
public sealed class LogicSequencerBehaviour
{
    /// <summary>Authored, but not used by the sequencer.</summary>
    public SceneObject? LogicTemplate;
    public string LogicIdentifier = "";
}

/// <summary>A marked sequence of a timeline.</summary>
public interface ILogicSequenceSegment
{
    /// <summary>The index of its track among the root tracks, and not the index by which a <see cref="TimelineSequencer"/> identifies the sequence.</summary>
    int Index { get; }
    string Id { get; }

    /// <summary>Null, because the sequencer doesn't set it.</summary>
    SceneObject? LogicTemplate { get; }
}
