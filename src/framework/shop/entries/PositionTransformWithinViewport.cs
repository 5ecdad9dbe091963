using Kestra.Vantrel;

namespace Vantrel.Shop;

/// <summary>
/// Keeps a part of an entry at its top, or, while that is above the window onto the list, at the window's upper edge.
/// </summary>
public sealed class PositionTransformWithinViewport : Component
{
    [Authored] public UIRect? ToPosition;
    [Authored] public ShopPurchasableButton shopPurchasableButton = null!;

    protected override void Activated() => Place();
    protected override void LateFrame() => Place();

    void Place()
    {
        if (ToPosition?.Parent is not UIRect parent || shopPurchasableButton.CurrentConfig.CurrentValue is not { } config) return;
        var room = parent.Rect;
        ExtrasViewportRect? extras = null;
        config.ShopPanelContext?.ControllerPayload?.TryResolve(out extras, optional: true);
        if (extras == null)
        {
            ToPosition.LocalPosition = new(room.Center.X, room.Top, ToPosition.LocalPosition.Z);
            return;
        }
        var window = extras.Viewport.Rect;
        var edge = parent.ToLocal(extras.Viewport.ToWorld(new(window.Center.X, window.Top, 0)));
        // An entry lower than the part itself has the part at its top.
        ToPosition.LocalPosition = edge with { Y = Math.Min(room.Top, Math.Max(room.Y + ToPosition.Rect.Height, edge.Y)) };
    }
}

/// <summary>In a controller's payload: the window onto the shop's list.</summary>
public sealed record ExtrasViewportRect(UIRect Viewport);
