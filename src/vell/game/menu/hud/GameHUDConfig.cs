using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Menu;

/// <summary>Its wish about the game HUD holds while it is enabled.</summary>
public sealed class GameHUDConfig : VantrelInitializableBehaviour
{
    [Authored] public int Priority;
    [Authored] public bool IsVisible = true;
    [Authored] public bool IsInteractable = true;

    [Inject] readonly GameHud GameHud = null!;

    GameHUDLens? lens;

    protected override void Initialized()
    {
        if (IsActiveAndEnabled) InitializedThenEnabled();
    }

    protected override void InitializedThenEnabled() => lens ??= GameHud.RequestLens(Priority, IsVisible, IsInteractable);

    protected override void Deactivated() => LensUtilities.FlushLens(ref lens);
}
