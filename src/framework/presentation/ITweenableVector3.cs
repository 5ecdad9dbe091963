namespace Vell.Framework.Presentation;

// Not used by the game: all types in this file.

/// <summary>A vector that can be tweened, wherever it is kept.</summary>
public interface ITweenableVector3
{
    Vector3 Vector { get; set; }
}

/// <summary>The world position of a transform.</summary>
public sealed class TweenableTransformPosition(Transform transform) : ITweenableVector3
{
    public Vector3 Vector
    {
        get => transform.Position;
        set => transform.Position = value;
    }
}

public sealed class TweenableVector3Lens(Vector3Lens lens) : ITweenableVector3
{
    public Vector3Lens Lens => lens;

    public Vector3 Vector
    {
        get => lens.Data;
        set => lens.Data = value;
    }
}
