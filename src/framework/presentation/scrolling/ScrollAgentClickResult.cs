namespace Vell.Framework.Presentation;

public enum ScrollAgentClickResultType { PointerDown = 0, PointerClick = 1 }

public readonly record struct ScrollAgentClickResult(Vector2 ScreenCoordinates, bool IsDoubleClick, ScrollAgentClickResultType ResultType);

/// <summary>When a finger began to drag.</summary>
public readonly record struct ScrollAgentTimestamp(int FrameCount, float UnscaledTime);
