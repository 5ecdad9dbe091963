namespace Vell.Engine;

/// <summary>
/// An object of a template while it is built. Toolkits add their own pieces as extension methods that end in <see cref="Add{T}"/>.
/// </summary>
public sealed class TemplateNode(SceneObject sceneObject, string templatePath, Resources resources)
{
    public SceneObject Object { get; } = sceneObject;
    public string TemplatePath { get; } = templatePath;

    /// <summary>For the pictures, sounds, assets and templates that the parts refer to.</summary>
    public Resources Resources { get; } = resources;
    public Transform Transform => Object.Transform;

    /// <summary>The object's rectangle; it becomes a part of the user interface by asking.</summary>
    public UIRect UIRect => Object.GetOrCreateRect();

    /// <summary>A new object below this one; below a rectangle it is a rectangle too.</summary>
    public TemplateNode Child(string name, bool active = true)
    {
        var child = Object.CreateChild(name, isRect: Transform is UIRect);
        child.SetActive(active);
        return new(child, TemplatePath, Resources);
    }

    /// <summary>Adds a component. What <paramref name="configure"/> sets must be authored, or copies won't have it.</summary>
    public T Add<T>(Action<T>? configure = null) where T : Component, new() => Object.Add(configure);

    /// <summary>Places the rectangle at an edge, corner or the centre of its parent: offsets lead from there, x right and y up.</summary>
    public TemplateNode Rect(Anchor anchor, float x = 0, float y = 0, float width = 0, float height = 0)
    {
        var rect = UIRect;
        var point = new Vector2((int)anchor % 3 * .5f, (int)anchor / 3 * .5f);
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (point, point, point);
        (rect.AnchoredPosition, rect.SizeDelta) = (new(x, y), new(width, height));
        return this;
    }

    /// <summary>Fills the parent but for the given margins.</summary>
    public TemplateNode Fill(float left = 0, float top = 0, float right = 0, float bottom = 0)
    {
        UIRect.Fill(left, top, right, bottom);
        return this;
    }

    /// <summary>Fills the parent's width but for the side margins, at its top, middle or bottom.</summary>
    public TemplateNode Strip(Anchor anchor, float height, float y = 0, float left = 0, float right = 0)
    {
        var rect = Rect(anchor, 0, y, 0, height).UIRect;
        (rect.AnchorMin, rect.AnchorMax) = (new(0, rect.AnchorMin.Y), new(1, rect.AnchorMax.Y));
        (rect.OffsetMin, rect.OffsetMax) = (new(left, rect.OffsetMin.Y), new(-right, rect.OffsetMax.Y));
        return this;
    }

    /// <summary>The local place, turn about z in degrees and size of something in the world.</summary>
    public TemplateNode Place(float x, float y, float z = 0, float turn = 0, float scale = 1)
    {
        (Transform.LocalPosition, Transform.LocalEulerAngles, Transform.LocalScale) = (new(x, y, z), new(0, 0, turn), new(scale));
        return this;
    }

    /// <summary>The visual layer of this object and of what is added below it later.</summary>
    public TemplateNode Layer(int layer)
    {
        Object.Layer = layer;
        return this;
    }
}

/// <summary>A place on a rectangle.</summary>
public enum Anchor { BottomLeft, Bottom, BottomRight, Left, Center, Right, TopLeft, Top, TopRight }
