namespace Kestra.Vantrel;

/// <summary>When timed content ends.</summary>
public class ExpiryTime(DateTime time)
{
    public DateTime Time { get; } = time;
}
