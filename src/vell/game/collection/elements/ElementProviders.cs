namespace Vell.Game.Collection;

public interface ITierProvider
{
    event Action<int>? OnTierUpdate;
    int CurrentTier { get; }
}

public interface ILevelProvider
{
    event Action<int>? OnLevelUpdate;
    int CurrentLevel { get; }
}

public interface IAlienTypeProvider
{
    event Action<AlienTypeScriptable?>? OnTypeUpdate;
    AlienTypeScriptable? CurrentType { get; }
}

/// <summary>An item with a countdown, such as a crystal that can't be opened yet.</summary>
public interface ITimerProvider
{
    event Action? onChange;

    /// <summary>In seconds; 0 when the countdown is over.</summary>
    float GetRemainingTime();

    /// <summary>Returns the remaining time as text.</summary>
    /// <param name="andShorten">Whether to write up to two days in hours.</param>
    string GetCurrentTimerValue(bool andShorten);
}

/// <summary>A button or slot that shows one element.</summary>
public interface ISelectableElementProvider
{
    event Action<ISelectableElement?>? OnElementUpdate;
    ISelectableElement? ReferenceElement { get; }
}
