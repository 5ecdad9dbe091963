namespace Vell.Game.Collection;

/// <summary>The picture and the text of an empty slot.</summary>
public sealed class EmptySlotProfile
{
    [Authored] public Sprite? Avatar { get; init; }

    /// <summary>A text key of the category "menu".</summary>
    [Authored] public string LocalizedID { get; init; } = "";
}

/// <summary>Defines what the empty slots below it in the hierarchy show.</summary>
public interface IEmptySlotProvider
{
    EmptySlotProfile? EmptySlotProfile { get; }
}
