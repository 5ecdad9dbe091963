using Kestra.Vantrel.Dialog;
using Kestra.Vantrel.Util.Lenses;
using Vell.Game.BattleUi;

namespace Vell.Arena;

/// <summary>Hides the controls, so that more of the scenery is visible.</summary>
public sealed class CombatCameraFocusSystem(TileBackingUI backing) : ICharacterFocusSystem
{
    /// <summary>Always returns null: the camera's shots belong to the fight, and speakers aren't in sight.</summary>
    public ILens? TryFocusCharacter(CharacterPortraitId id) => null;

    /// <summary>Hides the controls until the lens is finished.</summary>
    public Lens FocusOnEnvironment(HUDHideMode mode) => backing.RequestHideHUD(mode);
}
