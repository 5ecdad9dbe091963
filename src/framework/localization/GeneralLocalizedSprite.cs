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
        if (sprite?.Sprite is not { } originalSprite) return;
        if (TryGetSliceIndex(originalSprite, out int sliceIndex)) ShowSlice(originalSprite, sliceIndex);
        else if (LocalizationService.GetLocalizedResource(originalSprite.Name, typeof(Sprite)) is Sprite localized) sprite.Sprite = localized;
    }

    void ShowSlice(Sprite originalSprite, int sliceIndex)
    {
        var slices = LocalizationService.GetAllLocalizedResource(originalSprite.Texture.Name, typeof(Sprite));
        if (sliceIndex < slices.Count) sprite!.Sprite = (Sprite)slices[sliceIndex];
        else Snitch.Log($"Sliced sprite {originalSprite.Name} for requested language does not contain frame {sliceIndex}");
    }

    /// <summary>Returns the index of a slice. Slices are named after their sheet, with "_" and the index. False for all other sprites.</summary>
    static bool TryGetSliceIndex(Sprite originalSprite, out int sliceIndex)
    {
        string sheet = originalSprite.Texture.Name + '_';
        sliceIndex = 0;
        return originalSprite.Name.StartsWith(sheet, StringComparison.Ordinal)
            && int.TryParse(originalSprite.Name.AsSpan(sheet.Length), NumberStyles.None, CultureInfo.InvariantCulture, out sliceIndex);
    }
}
