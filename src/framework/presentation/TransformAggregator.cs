namespace Vell.Framework.Presentation;

/// <summary>Places its object at the place it had plus all offsets that somebody asks for.</summary>
public sealed class TransformAggregator : Component
{
    readonly Vector3LensManager lensManagerLocalPosition = new();

    public Vector3 LocalPositionOrigin { get; set; }

    /// <summary>An offset that counts until its lens is finished.</summary>
    public Vector3Lens RequestLocalPositionOffset() => lensManagerLocalPosition.CreateLens();

    protected override void Created() => LocalPositionOrigin = Transform.LocalPosition;

    protected override void Frame() => Transform.LocalPosition = LocalPositionOrigin + lensManagerLocalPosition.SumLensValues();
}
