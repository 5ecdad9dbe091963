/*
 * Copies an alien's tier, face, name, level and type icon into one panel entry; nothing is
 * observed afterwards, so a later change to the alien shows only after another call to Configure.
 */
using System.Globalization;

namespace Vell.Game.WorldMap;

/// <summary>An alien of one of the teams in the battle at the selected node.</summary>
public sealed class ProgressionMapPanelCharacterComp : Component
{
    [Authored] internal TierFrame frame = null!;
    [Authored] internal RawImage face = null!;
    [Authored] internal Label alienNameText = null!, level = null!;
    [Authored] internal Image type = null!;
    [Inject] readonly IAssetRetrievalService assetRetrievalService = null!;

    public void Configure(AlienInstanceRecipe alien, WeakAssetReference? characterImage)
    {
        var alienBase = alien.Representation.AlienBase;
        frame.ShowTier(alien.Progress.StarTier.Current);
        face.ShowFace(characterImage, assetRetrievalService);
        alienNameText.Text = alien.Representation.LocalizedName;
        level.Text = alien.Progress.Level.Current.ToString(CultureInfo.InvariantCulture);
        // The type is optional. Without one nothing is loaded and the sprite stays as it is.
        if (alienBase.AlienType is { } alienType) type.Sprite = assetRetrievalService.LoadAssetFromWeakReference<Sprite>(alienType.AlienTypeImage);
    }
}
