namespace Vell.Engine;

public enum TextAlign { Left, Center, Right }

public enum TextVerticalAlign { Top, Middle, Bottom }

/// <summary>What happens with words that have no room.</summary>
public enum TextOverflow { Show, Ellipsis }

/// <summary>A line as it is placed: characters from <paramref name="First"/> to before <paramref name="End"/>.</summary>
public readonly record struct TextLine(int First, int End, float Baseline, Rect Bounds);

/// <summary>Where the next character would be typed: the lower end of a line this high.</summary>
public readonly record struct TextCaret(Vector2 Position, float Height);
