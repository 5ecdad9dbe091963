namespace Vell.Framework.Presentation;

/// <summary>Moves its object to its original position plus the sum of all requested offsets.</summary>
public sealed class TransformAggregator : Component
{
    readonly Vector3LensManager lensManagerLocalPosition = new();

    public Vector3 LocalPositionOrigin { get; set; }

    /// <summary>Requests an offset that applies until its lens is finished.</summary>
    public Vector3Lens RequestLocalPositionOffset() => lensManagerLocalPosition.CreateLens();

    protected override void Created() => LocalPositionOrigin = Transform.LocalPosition;

    protected override void Frame() => Transform.LocalPosition = LocalPositionOrigin + lensManagerLocalPosition.SumLensValues();
}
