using Kestra.Vantrel;

namespace Vantrel.Shop;

/// <summary>Keeps a part of a shop entry at the entry's top edge, or at the viewport's top edge while the entry's is scrolled out of view.</summary>
public sealed class PositionTransformWithinViewport : Component
{
    [Authored] public UIRect? ToPosition;
    [Authored] public ShopPurchasableButton shopPurchasableButton = null!;

    protected override void Activated() => UpdatePosition();
    protected override void LateFrame() => UpdatePosition();

    void UpdatePosition()
    {
        if (ToPosition?.Parent is not UIRect parent || shopPurchasableButton.CurrentConfig.CurrentValue is not { } config) return;
        var entryRect = parent.Rect;
        ExtrasViewportRect? extras = null;
        config.ShopPanelContext?.ControllerPayload?.TryResolve(out extras, optional: true);
        if (extras == null)
        {
            ToPosition.LocalPosition = new(entryRect.Center.X, entryRect.Top, ToPosition.LocalPosition.Z);
            return;
        }
        var viewportRect = extras.Viewport.Rect;
        var viewportTop = parent.ToLocal(extras.Viewport.ToWorld(new(viewportRect.Center.X, viewportRect.Top, 0)));
        // The part doesn't leave the entry at the bottom (entryRect.Y). If it is taller than the entry, it stays at the entry's top.
        ToPosition.LocalPosition = viewportTop with { Y = Math.Min(entryRect.Top, Math.Max(entryRect.Y + ToPosition.Rect.Height, viewportTop.Y)) };
    }
}

/// <summary>The viewport of the shop's list, passed on in the controller's payload.</summary>
public sealed record ExtrasViewportRect(UIRect Viewport);
