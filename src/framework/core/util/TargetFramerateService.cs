namespace Kestra.Vantrel.Util;

public class TargetFramerateService(int targetFramerate)
{
    public int TargetFramerate { get; set; } = targetFramerate;
}
