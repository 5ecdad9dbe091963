using System.Numerics;
using System.Text.Json;

namespace Vell.Engine;

/// <summary>
/// Creates a figure from its rig and the animations that all rigs share; animations in the rig replace shared ones of the same name. In a
/// rig, "boxes" has the rectangle of each part in the drawing (x, y, width, height), and the "attachment" of a slot is the part that it
/// normally shows. "size" is the drawing's size, "origin" the point on which the figure stands, and "body" its type: figures of the same type move and
/// sound alike. An animation has tracks for bones and slots, and "events", which become markers. Or it is a section "of" another animation, "from" one
/// event "to" another.
/// </summary>
sealed class SkeletonReader
{
    /// <summary>Longer animations are probably written in milliseconds. The game would wait for their end.</summary>
    const int MaxSeconds = 100;

    readonly SkeletonData data;
    readonly Dictionary<string, JsonElement> animations = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>The animations that the rig itself defines. Undefined if it has none.</summary>
    readonly JsonElement ownAnimations;

    SkeletonReader(string name, JsonElement rig, JsonElement shared, Func<string, Sprite> partSprite)
    {
        data = new()
        {
            Name = name,
            Size = ReadVector(Get(rig, "size")),
            Origin = ReadVector(Get(rig, "origin")),
            BodyType = rig.TryGetProperty("body", out var body) ? body.GetString()! : "",
        };
        data.Bones = ReadBones(Get(rig, "bones"));
        data.Parts = [.. Get(rig, "boxes").EnumerateObject().Select(box => ReadPart(box, partSprite(box.Name)))];
        data.Slots = [.. Get(rig, "slots").EnumerateArray().Select(ReadSlot)];
        AddAnimations(shared);
        if (rig.TryGetProperty("animations", out ownAnimations)) AddAnimations(ownAnimations);
        foreach (string animation in animations.Keys)
        {
            try
            {
                data.Clips.Add(animation, ReadClip(animation));
            }
            catch (Exception error)
            {
                throw new FormatException($"{(IsShared(animation) ? "animations.json: " : "")}{animation}: {error.Message}", error);
            }
        }
    }

    public static SkeletonData Read(string name, string rig, string animations, Func<string, Sprite> partSprite)
    {
        try
        {
            using var rigDocument = JsonDocument.Parse(rig);
            using var animationsDocument = JsonDocument.Parse(animations);
            return new SkeletonReader(name, rigDocument.RootElement, animationsDocument.RootElement, partSprite).data;
        }
        catch (Exception error)
        {
            throw new InvalidDataException($"Can't read the rig '{name}': {error.Message}", error);
        }
    }

    static SkeletonData.Bone[] ReadBones(JsonElement list)
    {
        var bones = new SkeletonData.Bone[list.GetArrayLength()];
        var restMatrices = new Matrix3x2[bones.Length];
        for (int i = 0; i < bones.Length; i++)
        {
            var bone = list[i];
            string name = Get(bone, "name").GetString()!;
            string? parentName = Get(bone, "parent").GetString();
            int parent = Array.FindIndex(bones, 0, i, b => b.Name == parentName);
            if (parent < 0 && parentName != null) throw new FormatException($"bones: '{name}' must come after its parent '{parentName}'");

            float x = ReadNumber(bone, "x"), y = ReadNumber(bone, "y"), rotation = ReadNumber(bone, "rotation");
            restMatrices[i] = Matrix3x2.CreateRotation(float.DegreesToRadians(rotation)) * Matrix3x2.CreateTranslation(x, y);
            if (parent >= 0) restMatrices[i] *= restMatrices[parent];
            Matrix3x2.Invert(restMatrices[i], out var inverse);
            bones[i] = new(name, parent, x, y, rotation, inverse);
        }
        return bones;
    }

    /// <summary>Creates a part from its box and its sprite. The sprite may have a margin around the box; both have the same centre.</summary>
    static SkeletonData.Part ReadPart(JsonProperty box, Sprite sprite) => new(box.Name, sprite,
        box.Value[0].GetSingle() + (box.Value[2].GetSingle() - sprite.Size.X) / 2,
        box.Value[1].GetSingle() + (box.Value[3].GetSingle() - sprite.Size.Y) / 2);

    SkeletonData.Slot ReadSlot(JsonElement slot)
    {
        string bone = Get(slot, "bone").GetString()!;
        int index = Array.FindIndex(data.Bones, b => b.Name == bone);
        if (index < 0) throw new FormatException($"slots: unknown bone '{bone}'");
        return new(Get(slot, "name").GetString()!, index, PartIndex(Get(slot, "attachment").GetString()!));
    }

    int PartIndex(string name)
    {
        if (name == "") return -1;
        int index = Array.FindIndex(data.Parts, part => part.Name == name);
        return index >= 0 ? index : throw new FormatException($"unknown part '{name}': it must be the id of a top-level <g> in the drawing");
    }

    void AddAnimations(JsonElement list)
    {
        foreach (var animation in list.EnumerateObject()) animations[animation.Name] = animation.Value;
    }

    SkeletonClip ReadClip(string name)
    {
        var json = animations[name];
        var source = json.TryGetProperty("of", out var sourceName) ? FindAnimation("of", sourceName.GetString()!) : json;
        var markers = ReadMarkers(source);
        float start = TimeOfEvent(json, "from", markers, 0), end = TimeOfEvent(json, "to", markers, ReadNumber(source, "duration"));
        string? next = json.TryGetProperty("next", out var nextName) ? nextName.GetString() : null;
        // Animations of zero length that follow each other would never let the frame end.
        if (end < start || end == start && next != null) throw new FormatException("must end after its start");
        if (end > MaxSeconds) throw new FormatException($"must end within {MaxSeconds} seconds, not after {end}: times are in seconds");
        // Shared animations may lead to those that only some figures have.
        if (next != null && !IsShared(name)) FindAnimation("next", next);
        bool backwards = json.TryGetProperty("backwards", out var flag) && flag.GetBoolean();
        // A marker exactly at the start belongs to the section before, which ended with it.
        var includedMarkers = markers.Where(m => m.Time <= end && (m.Time > start || start == 0))
            .Select(m => m with { Time = backwards ? end - m.Time : m.Time - start });
        return new()
        {
            Name = name,
            Start = start,
            Duration = end - start,
            Loops = source.TryGetProperty("loop", out var loop) && loop.GetBoolean(),
            Backwards = backwards,
            Next = next,
            Markers = [.. includedMarkers.OrderBy(m => m.Time)],
            Bones = [.. Get(source, "bones").EnumerateObject().Select(ReadBoneTrack).OfType<SkeletonClip.BoneTrack>()],
            Slots = source.TryGetProperty("slots", out var slots)
                ? [.. slots.EnumerateObject().Select(ReadSlotTrack).OfType<SkeletonClip.SlotTrack>()] : [],
        };
    }

    /// <param name="key">The setting that names the animation.</param>
    JsonElement FindAnimation(string key, string name) =>
        animations.TryGetValue(name, out var animation) ? animation : throw new FormatException($"{key}: unknown animation '{name}'");

    bool IsShared(string animation) => ownAnimations.ValueKind != JsonValueKind.Object || !ownAnimations.TryGetProperty(animation, out _);

    static List<SkeletonClip.Marker> ReadMarkers(JsonElement animation) => animation.TryGetProperty("events", out var events)
        ? [.. events.EnumerateArray().Select(e => new SkeletonClip.Marker(e[0].GetSingle(), e[1].GetString()!))] : [];

    static float TimeOfEvent(JsonElement animation, string key, List<SkeletonClip.Marker> markers, float fallback)
    {
        if (!animation.TryGetProperty(key, out var marker)) return fallback;
        string name = marker.GetString()!;
        int index = markers.FindIndex(m => m.Name == name);
        return index >= 0 ? markers[index].Time : throw new FormatException($"{key}: unknown event '{name}'");
    }

    /// <summary>Reads the track of a bone. Null if this figure has no such bone, because many figures share the animations.</summary>
    SkeletonClip.BoneTrack? ReadBoneTrack(JsonProperty track)
    {
        int bone = Array.FindIndex(data.Bones, b => b.Name == track.Name);
        return bone < 0 ? null : new(bone, ReadKeys(track, "rotate", 1), ReadKeys(track, "translate", 2), ReadKeys(track, "scale", 2));
    }

    /// <summary>Reads a channel's keys. Each has a time, one or two values and possibly an easing. Null if the channel is missing.</summary>
    static SkeletonKey[]? ReadKeys(JsonProperty track, string channel, int values)
    {
        if (!track.Value.TryGetProperty(channel, out var json) || json.GetArrayLength() == 0) return null;
        var keys = new List<SkeletonKey>(json.GetArrayLength());
        foreach (var key in json.EnumerateArray())
        {
            try
            {
                keys.Add(new(key[0].GetSingle(), key[1].GetSingle(), values == 2 ? key[2].GetSingle() : 0,
                    key.GetArrayLength() > values + 1 ? Enum.Parse<SkeletonEasing>(key[values + 1].GetString()!, ignoreCase: true) : default));
            }
            catch (Exception error)
            {
                throw new FormatException($"{track.Name}: {channel}: {key} must be {(values == 2 ? "[time, x, y, easing]" : "[time, value, easing]")}. "
                    + $"The easings are {string.Join(", ", Enum.GetNames<SkeletonEasing>()).ToLowerInvariant()}", error);
            }
            if (keys.Count > 1 && keys[^1].Time < keys[^2].Time) throw new FormatException($"{track.Name}: {channel}: {key} must not be earlier than the key before it");
        }
        return [.. keys];
    }

    SkeletonClip.SlotTrack? ReadSlotTrack(JsonProperty track)
    {
        int slot = Array.FindIndex(data.Slots, s => s.Name == track.Name);
        return slot < 0 ? null : new(slot, [.. track.Value.EnumerateArray().Select(key => (key[0].GetSingle(), PartForKey(slot, key[1].GetString()!)))]);
    }

    int PartForKey(int slot, string part) => part == "default" ? data.Slots[slot].Part : PartIndex(part);

    static JsonElement Get(JsonElement json, string name) => json.TryGetProperty(name, out var value) ? value : throw new FormatException($"'{name}' is missing");
    static float ReadNumber(JsonElement json, string name) => Get(json, name).GetSingle();
    static Vector2 ReadVector(JsonElement json) => new(json[0].GetSingle(), json[1].GetSingle());
}
