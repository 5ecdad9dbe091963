namespace Vell.Game.Collection;

/// <summary>The templates of the avatars: the pictures, figures and objects that fill slots of the UI.</summary>
static class AvatarTemplates
{
    [Template(FillableSlotAvatarSprite.Template)]
    static void Picture(TemplateNode node)
    {
        node.Fill();
        var window = node.Child("Window").Rect(Anchor.Center, 0, 0, FillableSlotAvatarSprite.WindowSize, FillableSlotAvatarSprite.WindowSize);
        var scale = window.Child("Scale").Fill().Centered();
        var offset = scale.Child("Offset").Fill().Centered();
        var image = offset.Child("Picture").Fill().Add<Image>(image => (image.PreserveAspect, image.RaycastTarget) = (true, false));
        node.Add<FillableSlotAvatarSprite>(avatar =>
        {
            (avatar.spriteImage, avatar.slotWindowScaleHandle, avatar.scaleHandle, avatar.offsetHandle) =
                (image, window.UIRect, scale.UIRect, offset.UIRect);
            // Fades in within 1/6 s: no longer than the cards around the pictures take to appear.
            avatar.fadeInTime = 6;
        });
    }

    /// <summary>The figure stands on the lower edge of its window.</summary>
    [Template(FillableSlotAvatarSkeleton.Template)]
    static void Figure(TemplateNode node)
    {
        node.Fill();
        var window = node.Child("Window").Rect(Anchor.Center, 0, 0, FillableSlotAvatarSkeleton.WindowSize, FillableSlotAvatarSkeleton.WindowSize);
        var figureHandle = window.Child("Own").Rect(Anchor.Center);
        var group = figureHandle.Child("Figure").Rect(Anchor.Center, 0, -FillableSlotAvatarSkeleton.WindowSize / 2 + 12).Add<CanvasGroup>();
        node.Add<FillableSlotAvatarSkeleton>(avatar =>
        {
            (avatar.FadeGroup, avatar.SlotWindowScaleHandle, avatar.SkeletonSpecificTransformHandle) = (group, window.UIRect, figureHandle.UIRect);
            // A short fade of about 1/6 s: while a figure is translucent, its body shows through its limbs.
            avatar.fadeInTime = 6;
        });
    }

    [Template(FillableSlotAvatarTemplate.Template)]
    static void ObjectWithDepth(TemplateNode node)
    {
        node.Fill();
        var automaticScale = node.Child("Fit").Rect(Anchor.Center);
        var scale = automaticScale.Child("Scale").Rect(Anchor.Center);
        var offset = scale.Child("Offset").Rect(Anchor.Center);
        var rotation = offset.Child("Rotation").Rect(Anchor.Center);
        var holder = rotation.Child("Holder").Rect(Anchor.Center);
        node.Add<FillableSlotAvatarTemplate>(avatar =>
        {
            (avatar.AutomaticScaleHandle, avatar.ScaleHandle, avatar.OffsetHandle) = (automaticScale.Transform, scale.Transform, offset.Transform);
            (avatar.RotationHandle, avatar.AvatarParent) = (rotation.Transform, holder.Transform);
        });
    }
}
