namespace Vell.Framework.Presentation;

/// <summary>Connects a timeline with things of the running game before it plays.</summary>
public interface ITimelineReferenceBinder
{
    void BindExposedReferences(TimelineDirector director);
}

/// <summary>Gives every track of a type the same object, unless it has one already.</summary>
public class TimelineTrackBinder(IEnumerable<(Type TrackType, object Target)> bindings) : ITimelineReferenceBinder
{
    readonly Dictionary<Type, object> trackBindings = bindings.ToDictionary(binding => binding.TrackType, binding => binding.Target);

    public void BindExposedReferences(TimelineDirector director)
    {
        foreach (var track in director.Asset?.OutputTracks ?? [])
            if (trackBindings.TryGetValue(track.GetType(), out var target) && director.GetBinding(track) == null) director.Bind(track, target);
    }
}

/// <summary>Gives one clip, found by name, the object that it refers to.</summary>
/// <param name="getter">The name of the reference in the clip's data.</param>
public class TimelineClipBinder<TTrack, TClip, TThing>(string trackName, string clipName, TThing thing, Func<TClip, string> getter)
    : ITimelineReferenceBinder where TTrack : TimelineTrack where TThing : class
{
    public void BindExposedReferences(TimelineDirector director)
    {
        var timeline = director.Asset;
        var track = timeline?.OutputTracks.FirstOrDefault(track => track.Name == trackName);
        var clip = track?.Clips.Find(clip => clip.DisplayName == clipName);
        if (timeline == null) Warn($"{director} plays no timeline");
        else if (track == null) Warn($"there is no track '{trackName}' in '{timeline.Name}'");
        else if (track is not TTrack) Warn($"the track '{trackName}' in '{timeline.Name}' is no {typeof(TTrack).Name}");
        else if (clip == null) Warn($"there is no clip '{clipName}' on the track '{trackName}' in '{timeline.Name}'");
        else if (clip.Data is not TClip data) Warn($"the clip '{clipName}' on the track '{trackName}' in '{timeline.Name}' holds no {typeof(TClip).Name}");
        else director.SetReference(getter(data), thing);
    }

    void Warn(string reason) => Snitch.LogWarning($"Could not bind the template {thing} to the control track: {reason}");
}
