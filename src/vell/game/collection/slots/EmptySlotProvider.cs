namespace Vell.Game.Collection;

/// <summary>Defines what a single slot shows while it's empty, if that differs from the rest of the screen.</summary>
public sealed class EmptySlotProvider : Component, IEmptySlotProvider
{
    [Authored] public EmptySlotProfile profile = null!;

    public EmptySlotProfile? EmptySlotProfile => profile;
}
