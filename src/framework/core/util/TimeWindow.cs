namespace Vell.Framework.Core;

/// <summary>A time span that may be unlimited at either end. The start and end times are part of it. Not used by the game.</summary>
public class TimeWindow
{
    public enum BoundsType
    {
        Always = 0,
        StartToEnd = 1,
        AfterStart = 2,
        BeforeEnd = 3,
    }

    public BoundsType Bounds { get; set; }
    public DateTime StartDateTime { get; set; }
    public DateTime EndDateTime { get; set; }

    public bool DateTimeFallsWithinWindow(DateTime dateTime) => Bounds switch
    {
        BoundsType.Always => true,
        BoundsType.StartToEnd => StartDateTime <= dateTime && dateTime <= EndDateTime,
        BoundsType.AfterStart => dateTime >= StartDateTime,
        BoundsType.BeforeEnd => dateTime <= EndDateTime,
        _ => false,
    };
}
