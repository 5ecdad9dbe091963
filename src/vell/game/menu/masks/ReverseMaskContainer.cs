/*
 * Creates masks on demand and shows the shared darkness while one is open. The nested factory
 * copies the container on first use, or again once it has been destroyed, then adds a new mask to
 * it and places it. When a mask's promise settles, its hole goes, and the last one hides the
 * container.
 */
namespace Vell.Game.Menu;

/// <summary>The darkness around all masks. It is visible while there is at least one mask.</summary>
public sealed class ReverseMaskContainer : Component
{
    internal const string Template = "Prefabs/UI/ReverseMaskContainer";

    [Authored] public ReverseMaskOverlay overlay = null!;

    public void AddMask(ReverseMask reverseMask)
    {
        reverseMask.Transform.SetParent(overlay.Transform, keepWorldPlace: false);
        overlay.Holes.Add(reverseMask);
        Object.SetActive(true);
        reverseMask.ReverseMaskClosedDeferred.Always(() =>
        {
            overlay.Holes.Remove(reverseMask);
            // A mask's promise is also rejected when the mask is destroyed together with this
            // container, hence the check before it's touched.
            if (overlay.Holes.Count == 0 && this.IsAlive()) Object.SetActive(false);
        });
    }

    public sealed class Factory(Instantiator instantiator)
    {
        ReverseMaskContainer? container;

        /// <inheritdoc cref="ReverseMask.Setup"/>
        public ReverseMask Create(Vector2 bottomLeft, Vector2 topRight)
        {
            if (!container.IsAlive()) container = instantiator.Copy<ReverseMaskContainer>(Template);
            var mask = instantiator.Copy<ReverseMask>(ReverseMask.Template);
            container.AddMask(mask);
            // Comes after AddMask, because Setup needs the parent's plane and the canvas above it.
            mask.Setup(bottomLeft, topRight);
            return mask;
        }
    }
}
