namespace Vell.Game.Services;

/// <summary>Where the template lies that shows the game's version on screens of debug builds.</summary>
public interface IVersionPathProvider
{
    string TemplatePath { get; }
}

public sealed class VersionTextPathProvider : IVersionPathProvider
{
    public string TemplatePath => "Prefabs/UI/DebugVersionText";
}
