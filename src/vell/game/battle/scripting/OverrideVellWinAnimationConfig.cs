using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Battle;

/// <summary>While it is enabled, the hero is shown as the loser even after a victory.</summary>
public sealed class OverrideVellWinAnimationConfig : LensConfig
{
    [Inject] readonly VellIntroManager _introManager = null!;

    protected override Lens Request() => _introManager.RequestOverrideVellWinAnimation();
}
