namespace Vell.Game.Collection;

/// <summary>A component that shows one slot at a time.</summary>
public interface IUISlotProvider
{
    /// <summary>Raised when another slot is shown, or when its content changes.</summary>
    event Action<IUISlot>? OnSlotUpdate;
    IUISlot? CurrentSlot { get; }
}
