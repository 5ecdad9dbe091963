using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.Menu;

/// <summary>An area of the screen that stays bright and can be touched while everything around it is dark.</summary>
public sealed class ReverseMask : Component
{
    internal const string Template = "Prefabs/UI/ReverseMask";

    readonly Deferred closed = new();

    /// <summary>Resolves when the mask is closed, and is rejected when it vanishes before that.</summary>
    public IPromise ReverseMaskClosedDeferred => closed;

    /// <param name="bottomLeft">In pixels of the screen, like the other corner.</param>
    public void Setup(Vector2 bottomLeft, Vector2 topRight)
    {
        var camera = Object.GetInParents<Canvas>()!.RenderCamera!;
        var (low, high) = (ToLocal(bottomLeft), ToLocal(topRight));
        var rect = (UIRect)Transform;
        (rect.AnchoredPosition, rect.SizeDelta) = ((low + high) / 2, high - low);

        Vector2 ToLocal(Vector2 pixel)
        {
            var plane = Transform.Parent!;
            var local = camera.ScreenRay(pixel).IntersectPlane(plane.Position, plane.Forward) is { } point ? plane.ToLocal(point) : default;
            return new(local.X, local.Y);
        }
    }

    public void Close()
    {
        if (closed.IsPending()) closed.Resolve();
        Object.GameplayDestroy();
    }

    protected override void ApplicationQuits() => Fail("Application Quit");
    protected override void Destroyed() => Fail("Object Destroyed Before Close");

    void Fail(string reason)
    {
        if (closed.IsPending()) closed.Reject(new InvalidOperationException(reason));
    }
}
