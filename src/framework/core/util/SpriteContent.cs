using Vell.Framework.AssetBundles;

namespace Kestra.Vantrel;

/// <summary>A sprite that is loaded when it is shown, and how it lies in its frame.</summary>
public readonly record struct SpriteContent(IWeakAssetReference AssetReference, float Scale, Vector2 Offset);

/// <summary>Makes, for a sprite, what shows it inside of any rectangle.</summary>
public class SpriteContentFactory : Factory<SpriteContent, IFactory<UIRect, IFinishableRectContent>>;
