namespace Kestra.Vantrel;

/// <summary>The time at which temporary content ends.</summary>
public class ExpiryTime(DateTime time)
{
    public DateTime Time { get; } = time;
}
