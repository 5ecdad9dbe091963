namespace Vell.Engine;

/// <summary>
/// An object of a template that is being built. Extension methods combine these methods into larger building blocks.
/// </summary>
public sealed class TemplateNode(SceneObject sceneObject, string templatePath, Resources resources)
{
    public SceneObject Object { get; } = sceneObject;
    public string TemplatePath { get; } = templatePath;

    /// <summary>The source of the textures, sounds, assets and templates that the parts refer to.</summary>
    public Resources Resources { get; } = resources;
    public Transform Transform => Object.Transform;

    /// <summary>The object's UI rectangle. Reading it turns a plain transform into one.</summary>
    public UIRect UIRect => Object.GetOrCreateRect();

    /// <summary>Adds an object below this one. Below a UI rectangle it has a UI rectangle, too.</summary>
    public TemplateNode Child(string name, bool active = true)
    {
        var child = Object.CreateChild(name, isRect: Transform is UIRect);
        child.SetActive(active);
        return new(child, TemplatePath, Resources);
    }

    /// <summary>Adds a component. <paramref name="configure"/> may only set authored members, because copies don't get the others.</summary>
    public T Add<T>(Action<T>? configure = null) where T : Component, new() => Object.Add(configure);

    /// <summary>Places the rectangle at an edge, a corner or the centre of its parent, with an offset from there: x right and y up.</summary>
    public TemplateNode Rect(Anchor anchor, float x = 0, float y = 0, float width = 0, float height = 0)
    {
        var rect = UIRect;
        // The enum lists the anchors in three rows, from left to right and from the bottom up.
        var point = new Vector2((int)anchor % 3 * .5f, (int)anchor / 3 * .5f);
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (point, point, point);
        (rect.AnchoredPosition, rect.SizeDelta) = (new(x, y), new(width, height));
        return this;
    }

    /// <summary>Fills the parent except for the given margins.</summary>
    public TemplateNode Fill(float left = 0, float top = 0, float right = 0, float bottom = 0)
    {
        UIRect.Fill(left, top, right, bottom);
        return this;
    }

    /// <summary>Fills the parent's width except for the side margins, at its top, middle or bottom.</summary>
    public TemplateNode Strip(Anchor anchor, float height, float y = 0, float left = 0, float right = 0)
    {
        var rect = Rect(anchor, x: 0, y, width: 0, height).UIRect;
        (rect.AnchorMin, rect.AnchorMax) = (new(0, rect.AnchorMin.Y), new(1, rect.AnchorMax.Y));
        (rect.OffsetMin, rect.OffsetMax) = (new(left, rect.OffsetMin.Y), new(-right, rect.OffsetMax.Y));
        return this;
    }

    /// <summary>Sets the local position, the rotation about z in degrees, and the scale of an object in the world.</summary>
    public TemplateNode Place(float x, float y, float z = 0, float turn = 0, float scale = 1)
    {
        (Transform.LocalPosition, Transform.LocalEulerAngles, Transform.LocalScale) = (new(x, y, z), new(0, 0, turn), new(scale));
        return this;
    }

    /// <summary>Sets the layer, one of <see cref="Layers"/>, by which cameras choose what to draw. Applies also to what is added below later.</summary>
    public TemplateNode Layer(int layer)
    {
        Object.Layer = layer;
        return this;
    }
}

/// <summary>A point of a rectangle: a corner, the middle of an edge, or the centre.</summary>
public enum Anchor { BottomLeft, Bottom, BottomRight, Left, Center, Right, TopLeft, Top, TopRight }
