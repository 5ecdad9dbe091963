using Kestra.Vantrel.Util.SceneInfo;

namespace Vell.Game.Model;

public sealed class SceneSetting : Asset
{
    public SceneInfo Scene = new();
    public string LevelID = "";
}
