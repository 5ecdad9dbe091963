namespace Vell.Game.Battle;

/// <summary>A place in an effect for the picture of the ability that it belongs to.</summary>
public sealed class AbilityPicture : Component
{
    [Authored] internal SpriteRenderer picture = null!;

    public void Show(Sprite? sprite, bool isMirrored) => (picture.Sprite, picture.FlipX) = (sprite, isMirrored);
}
