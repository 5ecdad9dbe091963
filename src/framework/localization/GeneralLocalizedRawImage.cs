using Kestra.Vantrel;

namespace Vell.Framework.Localization;

/// <summary>Shows a texture in the version for the player's language, if there is one.</summary>
public sealed class GeneralLocalizedRawImage : VantrelBehaviour
{
    [Authored] public RawImage? RawImage;

    [Inject] readonly LocalizationService LocalizationService = null!;

    protected override void Created()
    {
        if (RawImage?.Texture is { } texture && LocalizationService.GetLocalizedResource(texture.Name, typeof(Texture)) is Texture localized)
            RawImage.Texture = localized;
    }
}
