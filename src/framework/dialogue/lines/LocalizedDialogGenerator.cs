using System.Globalization;
using Vell.Framework.Localization;

namespace Kestra.Vantrel.Dialog;

/// <summary>
/// Creates dialogue lines from texts with numbered ids: intro_01, intro_02 and so on. The attributes of a text define how its line behaves.
/// </summary>
public sealed class LocalizedDialogGenerator(LocalizationService localizationService, string localizationCategory = "dialogue")
{
    /// <summary>The ids that the current call of <see cref="Generate"/> has read.</summary>
    readonly HashSet<string> idCache = new(StringComparer.Ordinal);

    /// <param name="ifAttributeExistsAndIsTrue">If given, texts are skipped unless this attribute is true.</param>
    public List<LocalizedDialogLine> Generate(string? localizationId, DialogQueue inQueue, string? ifAttributeExistsAndIsTrue = null)
    {
        var lines = new List<LocalizedDialogLine>();
        idCache.Clear();
        for (string? id = localizationId; !string.IsNullOrEmpty(id) && localizationService.HasLocalizedString(id, localizationCategory); id = GetNextId(id))
        {
            if (!idCache.Add(id))
            {
                Snitch.LogError($"Detected circular dialog chain containing id '{id}'");
                break;
            }
            if (string.IsNullOrEmpty(ifAttributeExistsAndIsTrue) || IsTrue(id, ifAttributeExistsAndIsTrue)) lines.Add(ReadLine(id, inQueue));
        }
        return lines;
    }

    LocalizedDialogLine ReadLine(string id, DialogQueue inQueue) => new(id)
    {
        Interrupts = IsTrue(id, "interrupts"),
        Pauses = IsTrue(id, "pause"),
        BlocksAdvancement = IsTrue(id, "block_advancement"),
        SmallSpeaker = IsTrue(id, "small_speaker"),
        DurationLimitAfterRollout = ReadSeconds(id, "durationLimit"),
        MarkupText = new(localizationService.GetLocalizedString(id, localizationCategory)),
        PortraitId = GetAttribute(id, "char_id") is { Length: > 0 } speaker ? new(speaker, GetAttribute(id, "avatar_pos")) : null,
        InQueue = inQueue,
    };

    float? ReadSeconds(string id, string attribute)
    {
        if (GetAttribute(id, attribute) is not { Length: > 0 } text) return null;
        if (float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out float seconds)) return seconds;
        Snitch.LogError($"The dialogue line '{id}': {attribute} must be a number of seconds, not '{text}'");
        return null;
    }

    bool IsTrue(string id, string attribute) => GetAttribute(id, attribute)?.Contains("true", StringComparison.Ordinal) == true;

    string? GetAttribute(string id, string attribute) =>
        localizationService.Parser.TryGetAttributeForKey(out string? value, attribute, id, localizationCategory) ? value : null;

    /// <summary>Returns the id with the next number, padded to the same length. Null if the id doesn't end in a number.</summary>
    static string? GetNextId(string id)
    {
        int numberStart = id.LastIndexOf('_') + 1;
        if (numberStart == 0 || !int.TryParse(id.AsSpan(numberStart), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int number)) return null;
        return id[..numberStart] + (number + 1).ToString(CultureInfo.InvariantCulture).PadLeft(id.Length - numberStart, '0');
    }
}
