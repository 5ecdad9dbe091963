using System.Text.Json;
using System.Text.Json.Serialization;

namespace Vell.Engine;

/// <summary>A mixer as it is written in its file.</summary>
public sealed class AudioMixerDescription
{
    internal static readonly JsonSerializerOptions Format = new(JsonSerializerDefaults.Web)
    {
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
    };

    public List<GroupEntry> Groups { get; init; } = [];

    /// <summary>The first one is active at the start.</summary>
    public List<SnapshotEntry> Snapshots { get; init; } = [];

    /// <param name="Parent">Null for a group directly below the master.</param>
    /// <param name="Parameter">The name by which code changes the volume.</param>
    public sealed record GroupEntry(string Name, string? Parent = null, string? Parameter = null, float Volume = 0);

    public sealed class SnapshotEntry
    {
        public required string Name { get; init; }

        /// <summary>The decibels to add to each group. Groups that aren't named get 0.</summary>
        public Dictionary<string, float> Volumes { get; init; } = [];
    }
}
