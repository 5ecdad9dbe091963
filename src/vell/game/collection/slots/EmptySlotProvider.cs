namespace Vell.Game.Collection;

/// <summary>The invitation of a single slot, where it differs from that of its screen.</summary>
public sealed class EmptySlotProvider : Component, IEmptySlotProvider
{
    [Authored] public EmptySlotProfile profile = null!;

    public EmptySlotProfile? EmptySlotProfile => profile;
}
