namespace Vell.Game.Collection;

/// <summary>What a place shows in which nothing sits.</summary>
public sealed class EmptySlotProfile
{
    [Authored] public Sprite? Avatar { get; init; }

    /// <summary>A text key of the category "menu".</summary>
    [Authored] public string LocalizedID { get; init; } = "";
}

/// <summary>Whatever holds places knows how its empty ones look.</summary>
public interface IEmptySlotProvider
{
    EmptySlotProfile? EmptySlotProfile { get; }
}
