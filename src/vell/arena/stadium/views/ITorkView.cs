namespace Vell.Arena;

/// <summary>A view of a bout: a shot that plays once, or a view that lasts as long as the teams prepare.</summary>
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

/// <summary>The parent for everything that a shot shows for its left alien. Emptied when the shot ends.</summary>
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
