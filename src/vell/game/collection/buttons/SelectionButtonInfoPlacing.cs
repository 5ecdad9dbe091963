/*
 * Attaches a label overlay to its card's info area, as the factories' last step, and returns it
 * with its own type for chaining.
 */
namespace Vell.Game.Collection;

static class SelectionButtonInfoPlacing
{
    /// <summary>Makes the labels fill the rectangle.</summary>
    public static T PlaceOn<T>(this T info, UIRect parent) where T : Component, ISelectionButtonInfo
    {
        info.Transform.SetParent(parent, keepWorldPlace: false);
        ((UIRect)info.Transform).FillParentContainer();
        (info.Transform.LocalScale, info.Transform.LocalRotation) = (Vector3.One, Quaternion.Identity);
        return info;
    }
}
