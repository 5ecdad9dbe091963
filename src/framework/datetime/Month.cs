namespace Vantrel.DateAndTime;

/// <summary>Counts from 0; month numbers count from 1.</summary>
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
