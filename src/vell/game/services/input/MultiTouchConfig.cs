using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Services;

/// <summary>Allows several fingers, or only one, while it is enabled.</summary>
public sealed class MultiTouchConfig : LensConfig
{
    [Authored] public int priority;
    [Authored] public bool multiTouchActive;
    [Inject] readonly MultiTouchService multiTouchService = null!;

    protected override Lens Request() => multiTouchService.RequestLens(priority, multiTouchActive);
}
