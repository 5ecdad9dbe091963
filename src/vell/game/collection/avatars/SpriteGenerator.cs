namespace Vell.Game.Collection;

/// <summary>Shows a sprite in any rectangle, with the offset and scale that its content defines.</summary>
public sealed class SpriteGenerator(FillableSlotAvatarSprite.Factory spriteFactory, SpriteContent content) : IFactory<UIRect, IFinishableRectContent>
{
    public IFinishableRectContent Create(UIRect parent)
    {
        var avatar = spriteFactory.Create(content.AssetReference, parent, sizeByMinWidthOrHeight: true);
        avatar.SetOffset(content.Offset.X, content.Offset.Y);
        avatar.SetScale(content.Scale);
        return avatar;
    }
}
