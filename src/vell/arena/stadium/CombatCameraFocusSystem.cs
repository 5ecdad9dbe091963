using Kestra.Vantrel.Dialog;
using Kestra.Vantrel.Util.Lenses;
using Vell.Game.BattleUi;

namespace Vell.Arena;

/// <summary>Gives the scenery more of the screen.</summary>
public sealed class CombatCameraFocusSystem(TileBackingUI backing) : ICharacterFocusSystem
{
    /// <summary>Null: shots belong to the fight, and nobody who speaks is in sight.</summary>
    public ILens? TryFocusCharacter(CharacterPortraitId id) => null;

    /// <summary>The controls stay away until the lens is finished.</summary>
    public Lens FocusOnEnvironment(HUDHideMode mode) => backing.RequestHideHUD(mode);
}
