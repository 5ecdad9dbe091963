namespace Vell.Engine;

/// <summary>
/// The place of an object in the scene graph and in space. x points right, y up, and cameras look along +z. Euler angles are in degrees and
/// rotate about z, then x, then y. The scale may be zero or negative.
/// </summary>
public class Transform : Component
{
    internal readonly List<Transform> Children = [];
    Vector3 position;
    Quaternion rotation = Quaternion.Identity;
    Vector3 scale = Vector3.One;
    Matrix localToWorld;
    bool isLocalToWorldValid;

    internal Transform(SceneObject owner) => Object = owner;

    public Transform? Parent { get; private set; }
    public int ChildCount => Children.Count;
    public Transform this[int index] => Children[index];

    /// <summary>Incremented whenever the world matrix may have changed.</summary>
    public int Version { get; private set; }

    public virtual Vector3 LocalPosition
    {
        get => position;
        set
        {
            if (position == value) return;
            position = value;
            Invalidate();
        }
    }

    public Quaternion LocalRotation
    {
        get => rotation;
        set
        {
            if (rotation == value) return;
            rotation = value;
            Invalidate();
        }
    }

    public Vector3 LocalScale
    {
        get => scale;
        set
        {
            if (scale == value) return;
            scale = value;
            Invalidate();
        }
    }

    public Vector3 LocalEulerAngles
    {
        get => Angles.ToEuler(LocalRotation);
        set => LocalRotation = Angles.FromEuler(value);
    }

    public Vector3 Position
    {
        get => LocalToWorld.Translation;
        set => LocalPosition = Parent?.ToLocal(value) ?? value;
    }

    public Quaternion Rotation
    {
        get => Parent == null ? LocalRotation : Parent.Rotation * LocalRotation;
        set => LocalRotation = Parent == null ? value : Quaternion.Inverse(Parent.Rotation) * value;
    }

    public Vector3 EulerAngles
    {
        get => Angles.ToEuler(Rotation);
        set => Rotation = Angles.FromEuler(value);
    }

    /// <summary>The product of all scales up to the root. It is exact as long as no rotation in between causes shear.</summary>
    public Vector3 LossyScale => Parent == null ? LocalScale : Parent.LossyScale * LocalScale;

    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);
    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);
    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);

    public Matrix LocalToWorld
    {
        get
        {
            if (isLocalToWorldValid) return localToWorld;
            var localPosition = LocalPosition;
            localToWorld = Matrix.CreateFromQuaternion(LocalRotation);
            (localToWorld.M11, localToWorld.M12, localToWorld.M13) = (localToWorld.M11 * scale.X, localToWorld.M12 * scale.X, localToWorld.M13 * scale.X);
            (localToWorld.M21, localToWorld.M22, localToWorld.M23) = (localToWorld.M21 * scale.Y, localToWorld.M22 * scale.Y, localToWorld.M23 * scale.Y);
            (localToWorld.M31, localToWorld.M32, localToWorld.M33) = (localToWorld.M31 * scale.Z, localToWorld.M32 * scale.Z, localToWorld.M33 * scale.Z);
            (localToWorld.M41, localToWorld.M42, localToWorld.M43) = (localPosition.X, localPosition.Y, localPosition.Z);
            if (Parent != null) localToWorld *= Parent.LocalToWorld;
            isLocalToWorldValid = true;
            return localToWorld;
        }
    }

    public Vector3 ToWorld(Vector3 localPoint) => Vector3.Transform(localPoint, LocalToWorld);

    /// <summary>Converts a point from world to local space. Along an axis whose scale is 0 the result is 0.</summary>
    public Vector3 ToLocal(Vector3 worldPoint)
    {
        var point = (Parent?.ToLocal(worldPoint) ?? worldPoint) - LocalPosition;
        point = Vector3.Transform(point, Quaternion.Conjugate(LocalRotation));
        return new(Divide(point.X, scale.X), Divide(point.Y, scale.Y), Divide(point.Z, scale.Z));
    }

    /// <summary>Moves the object below another parent, or to the root of its scene if that is null, as the last child.</summary>
    public void SetParent(Transform? parent, bool keepWorldPlace = true)
    {
        if (parent == Parent) return;
        for (var ancestor = parent; ancestor != null; ancestor = ancestor.Parent)
            if (ancestor == this) throw new InvalidOperationException($"'{Object.Name}' can't be moved below '{parent!.Object.Name}', which is the same object or one of its children");

        var (worldPosition, worldRotation, worldScale) = keepWorldPlace ? (Position, Rotation, LossyScale) : default;
        var oldScene = Object.Scene;
        // The old parent needs a new layout as well as the new one.
        Object.MarkLayout();
        if (Parent != null) Parent.Children.Remove(this);
        else oldScene?.RemoveRoot(Object);
        Parent = parent;
        var newScene = parent == null ? oldScene : parent.Object.Scene;
        if (newScene != oldScene) Object.SetScene(newScene);
        if (parent != null) parent.Children.Add(this);
        else newScene?.AddRoot(Object);
        Invalidate();
        AfterSetParent();
        if (keepWorldPlace)
        {
            var parentScale = parent?.LossyScale ?? Vector3.One;
            scale = new(Divide(worldScale.X, parentScale.X), Divide(worldScale.Y, parentScale.Y), Divide(worldScale.Z, parentScale.Z));
            Rotation = worldRotation;
            Position = worldPosition;
            Invalidate();
        }
        Object.MarkLayout();
        if (Object.IsActiveInHierarchy) NotifyParentChanged();
        Object.RefreshActive();
        // An object that is moved out of a destroyed parent is still marked as destroyed, so it has to be removed as well.
        if (Object.IsDestroyed) Object.World.DestroyLater(Object);
    }

    public int SiblingIndex
    {
        get => Siblings?.IndexOf(this) ?? Object.Scene?.IndexOfRoot(Object) ?? 0;
        set
        {
            if (Siblings is not { } siblings)
            {
                Object.Scene?.MoveRoot(Object, value);
                return;
            }
            siblings.Remove(this);
            siblings.Insert(Math.Clamp(value, 0, siblings.Count), this);
            Object.MarkLayout();
        }
    }

    public void SetAsFirstSibling() => SiblingIndex = 0;
    public void SetAsLastSibling() => SiblingIndex = int.MaxValue;

    /// <summary>Returns the child or deeper descendant at a path of names such as "Panel/Title", or null.</summary>
    public Transform? Find(string path)
    {
        int slash = path.IndexOf('/');
        var first = slash < 0 ? path.AsSpan() : path.AsSpan(0, slash);
        foreach (var child in Children)
            if (first.SequenceEqual(child.Object.Name)) return slash < 0 ? child : child.Find(path[(slash + 1)..]);
        return null;
    }

    public bool IsChildOf(Transform other)
    {
        for (var ancestor = this; ancestor != null; ancestor = ancestor.Parent)
            if (ancestor == other) return true;
        return false;
    }

    List<Transform>? Siblings => Parent?.Children;

    internal void Detach()
    {
        Parent?.Children.Remove(this);
        Parent = null;
    }

    /// <summary>Replaces the plain transform that the object had so far.</summary>
    internal void TakeOver(Transform oldTransform)
    {
        (position, rotation, scale) = (oldTransform.position, oldTransform.rotation, oldTransform.scale);
        foreach (var child in oldTransform.Children)
        {
            child.Parent = this;
            Children.Add(child);
        }
        if (oldTransform.Parent is not { } parent) return;
        parent.Children[parent.Children.IndexOf(oldTransform)] = this;
        Parent = parent;
    }

    /// <summary>Copies the local position, rotation and scale, and attaches this transform to a parent outside of any scene.</summary>
    internal virtual void CopyPlace(Transform source, Transform? parent)
    {
        (position, rotation, scale) = (source.position, source.rotation, source.scale);
        Parent = parent;
        parent?.Children.Add(this);
    }

    /// <summary>Marks the world matrices of this transform and its descendants as outdated. They are recomputed when next needed.</summary>
    protected internal void Invalidate()
    {
        Version++;
        isLocalToWorldValid = false;
        for (int i = 0; i < Children.Count; i++) Children[i].Invalidate();
    }

    private protected virtual void AfterSetParent() { }

    void NotifyParentChanged()
    {
        for (int i = 0; i < Object.Components.Count; i++) Object.Components[i].CallParentChanged();
        for (int i = 0; i < Children.Count; i++) Children[i].NotifyParentChanged();
    }

    static float Divide(float value, float divisor) => divisor == 0 ? 0 : value / divisor;
}
