namespace Vell.Game.Services;

/// <summary>Provides the path of the template that shows the game's version in debug builds.</summary>
public interface IVersionPathProvider
{
    string TemplatePath { get; }
}

public sealed class VersionTextPathProvider : IVersionPathProvider
{
    public string TemplatePath => "Prefabs/UI/DebugVersionText";
}
