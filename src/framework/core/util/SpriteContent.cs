using Vell.Framework.AssetBundles;

namespace Kestra.Vantrel;

/// <summary>A sprite that is loaded when it is shown, with its scale and offset in the frame.</summary>
/// <param name="Offset">In hundredths of the frame's shorter side.</param>
public readonly record struct SpriteContent(IWeakAssetReference AssetReference, float Scale, Vector2 Offset);

/// <summary>Creates a factory for a sprite, which can show it in any rectangle.</summary>
public class SpriteContentFactory : Factory<SpriteContent, IFactory<UIRect, IFinishableRectContent>>;
