namespace Vell.Game.Collection;

/// <summary>Shows a place of the team.</summary>
public interface IUISlotProvider
{
    event Action<IUISlot?>? OnSlotUpdate;
    IUISlot? CurrentSlot { get; }
}
