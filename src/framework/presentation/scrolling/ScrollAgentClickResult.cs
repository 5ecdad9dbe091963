namespace Vell.Framework.Presentation;

public enum ScrollAgentClickResultType { PointerDown = 0, PointerClick = 1 }

/// <summary>A touch (PointerDown) or a completed click (PointerClick) on the area of a <see cref="ScrollAgent"/>, for listeners to its OnClick event.</summary>
/// <param name="ScreenCoordinates">In pixels of the screen.</param>
/// <param name="IsDoubleClick">Always false for PointerDown.</param>
public readonly record struct ScrollAgentClickResult(Vector2 ScreenCoordinates, bool IsDoubleClick, ScrollAgentClickResultType ResultType);

/// <summary>When a finger began to drag.</summary>
public readonly record struct ScrollAgentTimestamp(int FrameCount, float UnscaledTime);
