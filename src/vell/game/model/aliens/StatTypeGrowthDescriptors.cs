namespace Vell.Game.Model;

/// <summary>The growth rank of a stat, which decides how often it grows.</summary>
public enum StatTypeGrowthDescriptors
{
    Flatline,
    Tertiary,
    Secondary,
    Primary,
}
