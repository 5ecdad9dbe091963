namespace Vell.Framework.Presentation;

/// <summary>Binds objects of the running game to a timeline before it plays.</summary>
public interface ITimelineReferenceBinder
{
    void BindExposedReferences(TimelineDirector director);
}

/// <summary>Binds the same object to all tracks of a type that aren't bound yet.</summary>
public class TimelineTrackBinder(IEnumerable<(Type TrackType, object Target)> bindings) : ITimelineReferenceBinder
{
    readonly Dictionary<Type, object> trackBindings = bindings.ToDictionary(binding => binding.TrackType, binding => binding.Target);

    public void BindExposedReferences(TimelineDirector director)
    {
        foreach (var track in director.Asset?.OutputTracks ?? [])
            if (trackBindings.TryGetValue(track.GetType(), out var target) && director.GetBinding(track) == null) director.Bind(track, target);
    }
}

/// <summary>Sets the object to which a clip refers. The clip is found by its name. Not used by the game.</summary>
/// <param name="getReferenceName">Returns the name of the clip's reference, which is part of its data.</param>
public class TimelineClipBinder<TTrack, TClip, TThing>(string trackName, string clipName, TThing thing, Func<TClip, string> getReferenceName)
    : ITimelineReferenceBinder where TTrack : TimelineTrack where TThing : class
{
    public void BindExposedReferences(TimelineDirector director)
    {
        var timeline = director.Asset;
        var track = timeline?.OutputTracks.FirstOrDefault(track => track.Name == trackName);
        var clip = track?.Clips.Find(clip => clip.DisplayName == clipName);
        if (timeline == null) Warn($"{director} has no timeline");
        else if (track == null) Warn($"there is no track '{trackName}' in '{timeline.Name}'");
        else if (track is not TTrack) Warn($"the track '{trackName}' in '{timeline.Name}' isn't a {typeof(TTrack).Name}");
        else if (clip == null) Warn($"there is no clip '{clipName}' on the track '{trackName}' in '{timeline.Name}'");
        else if (clip.Data is not TClip data) Warn($"the clip '{clipName}' on the track '{trackName}' in '{timeline.Name}' has no data of type {typeof(TClip).Name}");
        else director.SetReference(getReferenceName(data), thing);
    }

    void Warn(string reason) => Snitch.LogWarning($"Could not bind the template {thing} to the control track: {reason}");
}
