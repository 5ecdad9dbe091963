namespace Vell.Framework.Core;

/// <summary>Whether calls to <see cref="Snitch"/> are logged.</summary>
public enum SnitchLevel
{
    /// <summary>All calls are passed to the log.</summary>
    LooseLips = 0,

    /// <summary>All calls are ignored before their text is created.</summary>
    TightLips = 1,
}
