namespace Kestra.Vantrel.Util;

/// <summary>The frame rate that the game aims for, in frames per second. Not used by the game.</summary>
public class TargetFramerateService(int targetFramerate)
{
    public int TargetFramerate { get; set; } = targetFramerate;
}
