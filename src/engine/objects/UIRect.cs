namespace Vell.Engine;

/// <summary>
/// A rectangle of the user interface. Anchors are fractions of the parent's rectangle. <see cref="SizeDelta"/> is the size minus the
/// distance between the anchors. <see cref="AnchoredPosition"/> leads to the pivot from the point that lies between the anchors at the same
/// fraction as the pivot in the rectangle.
/// </summary>
public sealed class UIRect : Transform
{
    Vector2 anchorMin = new(.5f), anchorMax = new(.5f), pivot = new(.5f), sizeDelta = new(100), anchoredPosition;
    float depth;

    /// <summary>Only valid while <see cref="isPlaced"/> is true, like the local position: both depend on the parent's rectangle.</summary>
    Vector2 size;
    bool isPlaced;

    internal UIRect(SceneObject owner) : base(owner) { }

    public Vector2 AnchorMin { get => anchorMin; set => Set(ref anchorMin, value); }
    public Vector2 AnchorMax { get => anchorMax; set => Set(ref anchorMax, value); }
    public Vector2 Pivot { get => pivot; set => Set(ref pivot, value); }
    public Vector2 SizeDelta { get => sizeDelta; set => Set(ref sizeDelta, value); }
    public Vector2 AnchoredPosition { get => anchoredPosition; set => Set(ref anchoredPosition, value); }

    /// <summary>
    /// The anchored position, with the depth as z. If only the depth is changed, it takes effect the next time that the anchors, the size or the
    /// position change.
    /// </summary>
    public Vector3 AnchoredPosition3D
    {
        get => new(anchoredPosition, depth);
        set
        {
            depth = value.Z;
            AnchoredPosition = new(value.X, value.Y);
            // Not enough for a change of the depth alone: the local position is only computed again after MarkMoved.
            Invalidate();
        }
    }

    /// <summary>The offset of the lower left corner from the lower left anchor.</summary>
    public Vector2 OffsetMin
    {
        get => anchoredPosition - sizeDelta * pivot;
        set
        {
            var change = value - OffsetMin;
            SizeDelta -= change;
            AnchoredPosition += change * (Vector2.One - pivot);
        }
    }

    /// <summary>The offset of the upper right corner from the upper right anchor.</summary>
    public Vector2 OffsetMax
    {
        get => anchoredPosition + sizeDelta * (Vector2.One - pivot);
        set
        {
            var change = value - OffsetMax;
            SizeDelta += change;
            AnchoredPosition += change * pivot;
        }
    }

    /// <summary>The rectangle in local units, relative to the pivot.</summary>
    public Rect Rect
    {
        get
        {
            Place();
            return new(-pivot.X * size.X, -pivot.Y * size.Y, size.X, size.Y);
        }
    }

    public override Vector3 LocalPosition
    {
        get
        {
            Place();
            return base.LocalPosition;
        }
        set
        {
            var change = value - LocalPosition;
            depth = value.Z;
            anchoredPosition += new Vector2(change.X, change.Y);
            base.LocalPosition = value;
        }
    }

    /// <summary>Stretches the rectangle over its parent, with the given margins.</summary>
    public void Fill(float left = 0, float top = 0, float right = 0, float bottom = 0)
    {
        (AnchorMin, AnchorMax) = (Vector2.Zero, Vector2.One);
        OffsetMin = new(left, bottom);
        OffsetMax = new(-right, -top);
    }

    /// <summary>Returns the corners in world space, in the order lower left, upper left, upper right, lower right.</summary>
    public void GetWorldCorners(Span<Vector3> corners)
    {
        var rect = Rect;
        corners[0] = ToWorld(new(rect.X, rect.Y, 0));
        corners[1] = ToWorld(new(rect.X, rect.Top, 0));
        corners[2] = ToWorld(new(rect.Right, rect.Top, 0));
        corners[3] = ToWorld(new(rect.Right, rect.Y, 0));
    }

    void Set(ref Vector2 field, Vector2 value)
    {
        if (field == value) return;
        field = value;
        MarkMoved();
    }

    internal override void CopyPlace(Transform source, Transform? parent)
    {
        base.CopyPlace(source, parent);
        var rect = (UIRect)source;
        (anchorMin, anchorMax, pivot, depth) = (rect.anchorMin, rect.anchorMax, rect.pivot, rect.depth);
        (sizeDelta, anchoredPosition) = (rect.sizeDelta, rect.anchoredPosition);
    }

    private protected override void AfterSetParent() => MarkMoved();

    void MarkMoved()
    {
        if (!isPlaced) return;
        isPlaced = false;
        Invalidate();
        // The children's rectangles depend on the size of this one.
        foreach (var child in Children)
            if (child is UIRect rect) rect.MarkMoved();
        if (Object.IsActiveInHierarchy) Object.World.AddMovedRect(this);
    }

    /// <summary>The size at the last notification. NaN at first, which differs from every size.</summary>
    Vector2 notifiedSize = new(float.NaN);

    /// <summary>Notifies the object's components if the size has changed since the last notification.</summary>
    internal void NotifySizeChanged()
    {
        if (IsDestroyed || Rect.Size == notifiedSize) return;
        notifiedSize = size;
        for (int i = 0; i < Object.Components.Count; i++) Object.Components[i].CallRectChanged();
    }

    /// <summary>Computes the size and the local position from the anchors, unless they are up to date.</summary>
    void Place()
    {
        if (isPlaced) return;
        isPlaced = true;
        var parent = Parent is UIRect parentRect ? parentRect.Rect : default;
        size = parent.Size * (anchorMax - anchorMin) + sizeDelta;
        var anchor = parent.Min + parent.Size * (anchorMin + (anchorMax - anchorMin) * pivot);
        var pivotPosition = anchor + anchoredPosition;
        base.LocalPosition = new(pivotPosition.X, pivotPosition.Y, depth);
    }
}
