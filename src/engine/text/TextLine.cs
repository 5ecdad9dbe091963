namespace Vell.Engine;

public enum TextAlign { Left, Center, Right }

public enum TextVerticalAlign { Top, Middle, Bottom }

/// <summary>What happens with text that doesn't fit.</summary>
public enum TextOverflow { Show, Ellipsis }

/// <summary>A line after the layout: the characters from <paramref name="First"/> to before <paramref name="End"/>.</summary>
public readonly record struct TextLine(int First, int End, float Baseline, Rect Bounds);

/// <summary>The place where the next character would be typed: the lower end of a line with this height.</summary>
public readonly record struct TextCaret(Vector2 Position, float Height);
