using System.Globalization;
using Kestra.Vantrel;

namespace Vell.Framework.Localization;

/// <summary>Shows an image's picture in the version for the player's language, if there is one.</summary>
public sealed class GeneralLocalizedSprite : VantrelBehaviour
{
    [Authored] public Image? sprite;

    [Inject] readonly LocalizationService LocalizationService = null!;

    protected override void Created()
    {
        if (sprite?.Sprite is not { } shown) return;
        if (TryGetFrame(shown, out int frame)) ShowSlice(shown, frame);
        else if (LocalizationService.GetLocalizedResource(shown.Name, typeof(Sprite)) is Sprite localized) sprite.Sprite = localized;
    }

    void ShowSlice(Sprite shown, int frame)
    {
        var slices = LocalizationService.GetAllLocalizedResource(shown.Texture.Name, typeof(Sprite));
        if (frame < slices.Count) sprite!.Sprite = (Sprite)slices[frame];
        else Snitch.Log($"Sliced sprite {shown.Name} for requested language does not contain frame {frame}");
    }

    /// <summary>The slices of a sheet are named after it, with "_" and their number. Everything else is a picture of its own.</summary>
    static bool TryGetFrame(Sprite shown, out int frame)
    {
        string sheet = shown.Texture.Name + '_';
        frame = 0;
        return shown.Name.StartsWith(sheet, StringComparison.Ordinal)
            && int.TryParse(shown.Name.AsSpan(sheet.Length), NumberStyles.None, CultureInfo.InvariantCulture, out frame);
    }
}
