using Kestra.Vantrel.Util.SceneInfo;

namespace Vell.Game.Model;

/// <summary>A scene that the game can switch to.</summary>
public sealed class SceneSetting : Asset
{
    public SceneInfo Scene = new();

    /// <summary>Has no effect at present.</summary>
    public string LevelID = "";
}
