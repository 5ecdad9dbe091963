namespace Vell.Game.Collection;

/// <summary>Stands for one place at a time.</summary>
public interface IUISlotProvider
{
    /// <summary>There is another place, or something else in it.</summary>
    event Action<IUISlot>? OnSlotUpdate;
    IUISlot? CurrentSlot { get; }
}
