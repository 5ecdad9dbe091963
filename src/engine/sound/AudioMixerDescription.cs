using System.Text.Json;
using System.Text.Json.Serialization;

namespace Vell.Engine;

/// <summary>A mixer as it is authored.</summary>
public sealed class AudioMixerDescription
{
    internal static readonly JsonSerializerOptions Format = new(JsonSerializerDefaults.Web)
    {
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
    };

    public List<GroupEntry> Groups { get; init; } = [];

    /// <summary>The first one holds at the start.</summary>
    public List<SnapshotEntry> Snapshots { get; init; } = [];

    /// <param name="Parent">None: right under the master.</param>
    /// <param name="Parameter">The name under which code changes the volume.</param>
    public sealed record GroupEntry(string Name, string? Parent = null, string? Parameter = null, float Volume = 0);

    public sealed class SnapshotEntry
    {
        public required string Name { get; init; }

        /// <summary>Decibels added to groups; those not named get none.</summary>
        public Dictionary<string, float> Volumes { get; init; } = [];
    }
}
