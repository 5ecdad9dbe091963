namespace Vell.Framework.Presentation;

// The values that callers can put into a tooltip's payload. The texts are already localised.
public sealed record TooltipLocalizedTitleText(string Text);
public sealed record TooltipLocalizedDescriptionText(string Text);

/// <summary>Where the described thing comes from, such as the name of an alien.</summary>
public sealed record TooltipLocalizedSourceText(string Text);

/// <summary>Whether the window's art is mirrored, so that it points to the other side.</summary>
public sealed record TooltipArtFlip(bool Flip);
