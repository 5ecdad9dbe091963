namespace Vell.Game.Model;

/// <summary>The rank of a stat: how often it grows.</summary>
public enum StatTypeGrowthDescriptors
{
    Flatline,
    Tertiary,
    Secondary,
    Primary,
}
