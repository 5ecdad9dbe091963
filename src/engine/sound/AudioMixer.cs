using System.Text.Json;

namespace Vell.Engine;

/// <summary>
/// The tree of groups that sounds run through. Settings, ducking and snapshots change the volumes of different groups, or different volumes
/// of one group. These add up in decibels, so that none has to know the others.
/// </summary>
public sealed class AudioMixer : IResource<AudioMixer>
{
    readonly AudioMixerGroup[] groups;
    readonly Dictionary<string, AudioMixerGroup> parameters = [];
    readonly List<AudioMixerSnapshot> snapshots = [];

    /// <summary>The volume of each group when the latest transition began.</summary>
    readonly float[] startVolumes;
    AudioMixerSnapshot? current;

    /// <summary>The time since the latest transition began and the time that it takes, in seconds.</summary>
    double elapsed, duration;

    /// <param name="description">Its groups must be in order, each after its parent.</param>
    /// <exception cref="AuthoringException">A name is missing, unknown or used twice.</exception>
    public AudioMixer(AudioMixerDescription description)
    {
        Master = new(this, "Master", null, 0);
        var all = new List<AudioMixerGroup> { Master };
        foreach (var entry in description.Groups)
        {
            if (all.Exists(g => g.Name == entry.Name)) throw new AuthoringException($"the group '{entry.Name}' appears twice");
            var parent = entry.Parent is null ? Master : all.Find(g => g.Name == entry.Parent)
                ?? throw new AuthoringException($"the group '{entry.Name}' must come after its parent '{entry.Parent}'");
            var group = new AudioMixerGroup(this, entry.Name, parent, entry.Volume);
            all.Add(group);
            if (entry.Parameter is not null && !parameters.TryAdd(entry.Parameter, group))
                throw new AuthoringException($"the parameter '{entry.Parameter}' appears twice");
        }
        groups = [.. all];
        startVolumes = new float[groups.Length];
        foreach (var entry in description.Snapshots) snapshots.Add(new(this, entry.Name, VolumesOf(entry)));
        current = snapshots.FirstOrDefault();
        Apply(1);
    }

    /// <summary>The group that everything ends in.</summary>
    public AudioMixerGroup Master { get; }

    /// <summary>All groups, parents before children.</summary>
    public IReadOnlyList<AudioMixerGroup> Groups => groups;

    public IReadOnlyList<AudioMixerSnapshot> Snapshots => snapshots;

    /// <summary>The current snapshot, or the one that a transition leads to.</summary>
    public AudioMixerSnapshot? Snapshot => current;

    /// <exception cref="AuthoringException">The text is not a mixer.</exception>
    public static AudioMixer Read(string json)
    {
        try
        {
            return new(JsonSerializer.Deserialize<AudioMixerDescription>(json, AudioMixerDescription.Format)!);
        }
        catch (JsonException error)
        {
            // Syntax errors have an inner exception of the same kind. The others name classes, which authors don't know.
            throw new AuthoringException(error.InnerException is JsonException syntaxError
                ? JsonSyntaxErrors.Describe(syntaxError, json) : $"unknown setting or wrong type of value: {error.Path}", error);
        }
    }

    /// <summary>Loads a mixer. Its file has a lower-case name, as those of sounds do.</summary>
    public static AudioMixer? Load(Resources resources, string path)
    {
        if (path.ToLowerInvariant() is var name && name != path) return (AudioMixer?)resources.ResolveReference(name, typeof(AudioMixer));
        if (TextResource.Load(resources, path) is not { } file) return null;
        try
        {
            return Read(file.Text);
        }
        catch (AuthoringException error)
        {
            error.SetFile(path + ".json");
            throw;
        }
    }

    public AudioMixerGroup? FindGroup(string name) => Array.Find(groups, g => g.Name == name);
    public AudioMixerSnapshot? FindSnapshot(string name) => snapshots.Find(s => s.Name == name);

    /// <summary>Sets the volume, in decibels, of the group with this parameter. Returns false if there is none.</summary>
    public bool SetVolume(string parameter, float decibels)
    {
        if (!parameters.TryGetValue(parameter, out var group)) return false;
        group.Volume = Math.Clamp(decibels, AudioMixerGroup.Silence, AudioMixerGroup.MaxVolume);
        return true;
    }

    public bool TryGetVolume(string parameter, out float decibels)
    {
        bool found = parameters.TryGetValue(parameter, out var group);
        decibels = group?.Volume ?? 0;
        return found;
    }

    internal void TransitionTo(AudioMixerSnapshot snapshot, double seconds)
    {
        for (int i = 0; i < groups.Length; i++) startVolumes[i] = groups[i].SnapshotVolume;
        (current, elapsed, duration) = (snapshot, 0, seconds);
        if (seconds <= 0) Apply(1);
    }

    /// <summary>Advances a running transition. Uses real time, whatever the game's time does.</summary>
    internal void Advance(double seconds)
    {
        if (elapsed >= duration) return;
        elapsed += seconds;
        Apply((float)Math.Min(1, elapsed / duration));
    }

    internal void UpdateTargets()
    {
        foreach (var group in groups) group.UpdateTarget();
    }

    /// <summary>Prepares the groups for mixing this many audio frames into them.</summary>
    internal void Clear(int frames)
    {
        foreach (var group in groups) group.Clear(frames);
    }

    /// <summary>Adds the sound of each group to its parent, and that of the master to <paramref name="sum"/>.</summary>
    internal void Finish(int frames, AudioMixerGroup sum)
    {
        for (int i = groups.Length - 1; i >= 0; i--) groups[i].Finish(frames, groups[i].Parent ?? sum);
    }

    /// <summary>Sets the volumes of the groups at a point of the transition: 0 is its start and 1 its end.</summary>
    void Apply(float amount)
    {
        if (current is null) return;
        for (int i = 0; i < groups.Length; i++) groups[i].SnapshotVolume = startVolumes[i] + (current.Volumes[i] - startVolumes[i]) * amount;
    }

    float[] VolumesOf(AudioMixerDescription.SnapshotEntry snapshot)
    {
        var volumes = new float[groups.Length];
        foreach (var (name, volume) in snapshot.Volumes)
        {
            int index = Array.FindIndex(groups, g => g.Name == name);
            if (index < 0) throw new AuthoringException($"the snapshot '{snapshot.Name}' has an unknown group, '{name}'");
            volumes[index] = volume;
        }
        return volumes;
    }
}
