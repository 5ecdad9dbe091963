namespace Kestra.Vantrel.Util.Lenses;

/// <summary>Provides the active lenses in the order of their creation.</summary>
public interface ILensManager
{
    IReadOnlyList<ILens> Lenses { get; }
}

/// <inheritdoc cref="ILensManager"/>
public interface ILensManager<out TLens>
{
    IReadOnlyList<TLens> TypedLenses { get; }
}

/// <inheritdoc cref="ILensManager"/>
public interface ILensManagerWithDataType<out TData>
{
    IReadOnlyList<ILens<TData>> Lenses { get; }
}

public interface ILensFactory<out T>
{
    T CreateLens();
}
