namespace Vell.Framework.Presentation;

// What callers put into a tooltip's payload; the texts are localised already.
public sealed record TooltipLocalizedTitleText(string Text);
public sealed record TooltipLocalizedDescriptionText(string Text);
public sealed record TooltipLocalizedSourceText(string Text);

/// <summary>Whether the window's art is mirrored, so that it points to the other side.</summary>
public sealed record TooltipArtFlip(bool Flip);
