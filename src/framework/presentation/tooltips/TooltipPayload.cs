namespace Vell.Framework.Presentation;

// The values that callers can put into a tooltip's payload. The texts are already localised.
public sealed record TooltipLocalizedTitleText(string Text);
public sealed record TooltipLocalizedDescriptionText(string Text);
public sealed record TooltipLocalizedSourceText(string Text);

/// <summary>Whether the window's art is mirrored, so that it points to the other side.</summary>
public sealed record TooltipArtFlip(bool Flip);
