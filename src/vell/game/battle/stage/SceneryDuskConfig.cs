using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Battle;

/// <summary>Darkens the scenery behind the fighters while it is enabled.</summary>
public sealed class SceneryDuskConfig : LensConfig
{
    [Inject] readonly SceneryDusk dusk = null!;

    protected override Lens Request() => dusk.Request();
}
