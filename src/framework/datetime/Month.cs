namespace Vantrel.DateAndTime;

/// <summary>The values start at 0, unlike month numbers, which start at 1.</summary>
public enum Month
{
    January,
    February,
    March,
    April,
    May,
    June,
    July,
    August,
    September,
    October,
    November,
    December,
}
