namespace Vell.Framework.Core;

/// <summary>What becomes of the calls to <see cref="Snitch"/>.</summary>
public enum SnitchLevel
{
    /// <summary>Pass every call on to the log.</summary>
    LooseLips = 0,

    /// <summary>Drop every call, before its text is made.</summary>
    TightLips = 1,
}
