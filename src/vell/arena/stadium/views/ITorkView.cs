namespace Vell.Arena;

/// <summary>A shot or a place from which a bout can be seen.</summary>
public interface ITorkView
{
    TorkActivatableView BaseView { get; }
}

/// <summary>Carries the alien on the left of a view.</summary>
public interface ILeftTorkParent
{
    Transform LeftTorkContainer { get; }
}

/// <summary>Carries the alien on the right of a view.</summary>
public interface IRightTorkParent
{
    Transform RightTorkContainer { get; }
}

/// <summary>Holds what a shot shows for the alien on its left; emptied when the shot ends.</summary>
public interface ILeftTorkShotContext
{
    Transform Context { get; }
}

/// <inheritdoc cref="ILeftTorkShotContext"/>
public interface IRightTorkShotContext
{
    Transform Context { get; }
}

/// <summary>An alien's place in a view.</summary>
public interface ITorkContainer
{
    Transform Container { get; }

    /// <summary>Null while the view shows no bout.</summary>
    TorkAnimationRig? TorkRig { get; }
}
